#pragma once

#include "rules/work/Work.h"

namespace ThornwakeIsland::Data
{
class Explore;
class Story;
}

// What comes of searching a discovered site once. Each searcher may find one of the site's parts; the first part that is found ends the
// search. If nobody finds one, the searchers bring gems by chance (long searches do so more often), or else two resources.
namespace ThornwakeIsland::Logic::PartSearch
{

// What was found waits in a story at the site, whose only choice hands it over. Several finds may share one.
void Search(Data::Explore* site, const Work::People& people);

// Before it is read: tells it in the player's language, if it is a story of finds that was written in another one.
void Translate(Data::Story* story);

}
