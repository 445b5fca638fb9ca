#include "content/reading/ElementReader.h"
#include "content/reading/Json.h"
#include "content/store/Collection.h"
#include "rules/language/Words.h"

#include <pugixml.hpp>

// What rules give to the gardens and the birds.
namespace ThornwakeIsland::Logic
{

using Data::Base;
using Data::Collection;
using pugi::xml_node;

// Boosters for the summer garden, which wait in its saved game.
static Effect GainGardenReward(const xml_node& element)
{
    std::optional<int> amount = Data::Numbers::ReadInt(element.attribute("amount").value());
    if (!amount) throw Data::ContentError("gardenReward without a whole number as amount");
    std::string_view type = element.attribute("type").value();
    const char* counter = type == "bomb"      ? "specialBomb"
                          : type == "moves"   ? "specialFiveMoves"
                          : type == "discard" ? "specialDiscard"
                                              : nullptr;
    return [amount = *amount, counter](Base*)
    {
        Data::Json garden = Data::Json::Read(Collection::LoadGardenData("garden").Or("{}"));
        if (!counter || !garden.IsObject()) return;
        garden.Set(counter, garden[counter].AsInt() + amount);
        Collection::SaveGardenData("garden", garden.Write());
    };
}

extern const Words GardenWords{
    .Effects = {{"gardenReward", "type:bomb|moves|discard! amount:whole!", "", GainGardenReward}, {"generate", Later}},
};

}
