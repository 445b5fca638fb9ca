#include "content/reading/ElementReader.h"
#include "content/records/places/Build.h"
#include "rules/Show.h"
#include "rules/buffs/BuffHelper.h"
#include "rules/language/Words.h"

#include <pugixml.hpp>

// Rules that make potions and pearls.
namespace ThornwakeIsland::Logic
{

using Data::Base;
using pugi::xml_node;

static Effect GainPotions(const xml_node& element)
{
    return [num = Data::Factory::ReadInt(element, "num")](Base* origin)
    {
        BuffHelper::GeneratePotions(num);
        if (Is<Data::Build>(origin)) Show::Potion();
    };
}

static Effect GainPearls(const xml_node& element)
{
    return [num = Data::Factory::ReadInt(element, "num")](Base*) { BuffHelper::GeneratePearls(num); };
}

extern const Words PotionWords{
    .Effects = {{"potions", "num:whole!", "", GainPotions}, {"pearls", "num:whole!", "", GainPearls}},
};

}
