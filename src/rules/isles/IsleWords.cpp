#include "rules/isles/IsleWords.h"

#include "content/reading/ElementReader.h"
#include "rules/language/Words.h"

#include <pugixml.hpp>

namespace ThornwakeIsland::Logic
{

// The part of that number is finished; the first stage is a bare site.
static Effect GainDamselStage(const pugi::xml_node& element)
{
    return [stage = Data::Factory::ReadWhole(element, "id") + 1](Data::Base*) { Isles::OnCastleStage.Raise(stage); };
}

static Effect GainQuarryShow(const pugi::xml_node&)
{
    return [](Data::Base*) { Isles::OnQuarries.Raise(); };
}

extern const Words IsleWords{
    .Effects = {{"damselCastle", "id:whole!", "", GainDamselStage}, {"quarryShow", "", "", GainQuarryShow}},
};

}
