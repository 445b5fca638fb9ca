#include "content/reading/ElementReader.h"
#include "content/reading/Json.h"
#include "content/records/Assignment.h"
#include "content/records/game/World.h"
#include "content/records/people/Person.h"
#include "content/records/places/Build.h"
#include "content/store/Collection.h"
#include "engine/device/App.h"
#include "rules/Show.h"
#include "rules/buffs/BuffHelper.h"
#include "rules/language/Effects.h"
#include "rules/language/Gain.h"
#include "rules/settings/Addresses.h"
#include "rules/stories/Stories.h"

#include <pugixml.hpp>

// Effects on the features of the game, and on what is outside of it.
namespace ThornwakeIsland::Logic
{

using Data::Base;
using Data::Collection;
using pugi::xml_node;

// A story of the people at the place where the rule runs, of the person for whom it runs, or of somebody else by name.
Effect GainStory(const xml_node& element)
{
    return [id = std::string(element.attribute("id").value()), owner = Text(element.attribute("origin").value())](Base* origin)
    {
        if (!owner.IsEmpty()) origin = Collection::GetObject(owner.View());
        auto* place = As<Data::Location>(origin);
        Stories::People people;
        if (place && place->Assignment) people = place->Assignment->People.Items();
        if (auto* person = As<Data::Person>(origin)) people = {person};
        Stories::CreateStory(id, place, people, Gain::Progress());
    };
}

Effect GainWorld(const xml_node& element)
{
    struct Switch
    {
        const char* Name;
        bool Data::World::* Feature;
        void (*Redraw)();
    };
    static constexpr Switch Switches[] = {
        {"useParts", &Data::World::UseParts, &Show::PartsInUse},
        {"useSteamEngine", &Data::World::UseSteamEngine, &Show::Camp},
        {"useBottle", &Data::World::UseBottle, &Show::Camp},
        {"usePackage", &Data::World::UsePackage, &Show::Camp},
        {"useNewBuyerPack", &Data::World::UseNewBuyerPack, &Show::Camp},
        {"usePearls", &Data::World::UsePearls, &Show::Buildings},
        {"useHeal", &Data::World::UseHeal, &Show::Buildings},
        {"useGarden", &Data::World::UseGarden, &Show::Buildings},
    };
    std::vector<std::pair<const Switch*, bool>> set;
    for (const Switch& feature : Switches)
    {
        std::string_view value = element.attribute(feature.Name).value();
        bool isOn = Data::IsSameName(value, "true");
        if (isOn || Data::IsSameName(value, "false")) set.push_back({&feature, isOn});
    }
    return [set](Base*)
    {
        for (auto [feature, isOn] : set)
        {
            Collection::World()->*feature->Feature = isOn;
            feature->Redraw();
        }
    };
}

Effect GainPotions(const xml_node& element)
{
    return [num = Data::Factory::ReadInt(element, "num")](Base* origin)
    {
        BuffHelper::GeneratePotions(num);
        if (Is<Data::Build>(origin)) Show::Potion();
    };
}

Effect GainPearls(const xml_node& element)
{
    return [num = Data::Factory::ReadInt(element, "num")](Base*) { BuffHelper::GeneratePearls(num); };
}

// Boosters for the summer garden, which wait in its saved game.
Effect GainGardenReward(const xml_node& element)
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

static Effect OpenLink(const char* address)
{
    return [address](Base*) { Engine::App::OpenLink(address); };
}

Effect GainRateApp(const xml_node&)
{
    return OpenLink(Addresses::StorePage);
}

Effect GainLikePage(const xml_node&)
{
    return OpenLink(Addresses::SocialPage);
}

Effect GainTwitter(const xml_node&)
{
    return OpenLink(Addresses::BlogPage);
}

Effect GainSupport(const xml_node&)
{
    return OpenLink(Addresses::Support);
}

Effect GainPi2Store(const xml_node&)
{
    return OpenLink(Addresses::SequelStorePage);
}

// The sequel's promotion reads these.
static Effect Note(const char* key)
{
    return [key](Base*) { Collection::TrySetInt(key, 1); };
}

Effect GainPi2Seen(const xml_node&)
{
    return Note("pi2_crosspromo_seen");
}

Effect GainPi2Playing(const xml_node&)
{
    return Note("pi2_crosspromo_already_playing");
}

}
