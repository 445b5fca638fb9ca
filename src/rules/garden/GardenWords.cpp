/*
 * Defines two effects that rules can name: boosters for the summer garden and a newly generated
 * bird. Each function reads its element once and returns a lambda with the values it found, which
 * does the work whenever the effect is carried out. Both store what was gained before they raise
 * their event, so listeners find it already in the collection.
 */
#include "content/reading/ElementReader.h"
#include "content/reading/Json.h"
#include "content/store/Collection.h"
#include "rules/garden/GardenHelper.h"
#include "rules/garden/GardenSaveGame.h"
#include "rules/language/Words.h"
#include "rules/work/Work.h"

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
    std::string_view type = element.attribute("type").value();
    const char* counter = type == "bomb"      ? "specialBomb"
                          : type == "moves"   ? "specialFiveMoves"
                          : type == "discard" ? "specialDiscard"
                                              : nullptr;
    // The counter points to a string literal, so the lambda may keep it after the element is gone.
    return [amount = Data::Factory::ReadWhole(element, "amount"), counter](Base*)
    {
        // The saved game is loaded when the effect runs, since it may have changed after the rule
        // was read. Without one, an empty object takes the counter.
        Data::Json garden = Data::Json::Read(Collection::LoadGardenData("garden").Or("{}"));
        if (!counter || !garden.IsObject()) return;
        garden.Set(counter, Gardens::GardenSaveGame::WithMore(garden[counter].AsInt(), amount));
        Collection::SaveGardenData("garden", garden.Write());
        Gardens::GardenSaveGame gift;
        // The gift carries the new boosters and not the sum. With 2 owned and 3 given, the saved
        // game gets 5 and the event says 3, which an open garden can add to its own count.
        Data::Json().Set(counter, amount).Into(gift);
        Gardens::GardenSaveGame::OnGift.Raise(gift);
    };
}

static Effect GainBird(const xml_node& element)
{
    // A missing attribute has an empty value in pugixml, so one test covers both missing and
    // empty.
    auto says = [&](const char* attribute) { return *element.attribute(attribute).value() != 0; };
    if (std::string_view(element.attribute("type").value()) != "bird" || !says("skill") || !says("rarity")) return nullptr;
    return [skill = Data::Factory::ReadEnum<Data::SkillType>(element, "skill"),
            rarity = Data::Factory::ReadEnum<Data::RarityType>(element, "rarity")](Base*)
    {
        Data::Bird* bird = GardenHelper::GenerateBird(skill, rarity);
        if (!bird) return;
        Collection::AddObject(bird);
        Work::OnPeopleAdd.Raise({bird});
    };
}

// A const at namespace level is visible only in its own file unless it is declared extern.
extern const Words GardenWords{
    .Effects =
        {
            {"gardenReward", "type:bomb|moves|discard! amount:whole!", "", GainGardenReward},
            {"generate", "type:bird|bird! skill:SkillType! rarity:RarityType!", "", GainBird},
        },
};

}
