#pragma once

#include "rules/work/Work.h"

namespace ThornwakeIsland::Data
{
class Explore;
}

// One search of a discovered site. Each searcher may come upon one of its parts; the first one ends the search. Without a
// part there are gems by chance, the longer the search the sooner, or else two of the resources that the player knows.
namespace ThornwakeIsland::Logic::PartSearch
{

// What was found waits in a story at the site, whose only choice hands it over. Several finds may share one.
void Search(Data::Explore* site, const Work::People& people);

}
