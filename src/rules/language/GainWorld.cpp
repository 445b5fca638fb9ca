#include "content/reading/ElementReader.h"
#include "content/records/Assignment.h"
#include "content/records/game/World.h"
#include "content/records/people/Person.h"
#include "content/records/recipes/Story.h"
#include "content/store/Collection.h"
#include "rules/Show.h"
#include "rules/language/Gain.h"
#include "rules/language/Words.h"
#include "rules/stories/Stories.h"

#include <pugixml.hpp>

// Stories, and the features of the game.
namespace ThornwakeIsland::Logic
{

using Data::Base;
using Data::Collection;
using pugi::xml_node;

// A story of the people at the place where the rule runs, of the person for whom it runs, or of somebody else by name.
static Effect GainStory(const xml_node& element)
{
    return [id = std::string(element.attribute("id").value()), owner = Text(element.attribute("origin").value())](Base* origin)
    {
        if (!owner.IsEmpty()) origin = Collection::GetObject(owner.View());
        auto* place = As<Data::Location>(origin);
        Stories::People people;
        if (place && place->Assignment) people = place->Assignment->People.Items();
        if (auto* person = As<Data::Person>(origin)) people = {person};
        if (Data::Story* begun = Stories::CreateStory(id, place, people, Gain::Progress())) begun->Memory.Add(Stories::EARNED);
    };
}

static Effect GainWorld(const xml_node& element)
{
    struct Switch
    {
        const char* Name;
        bool Data::World::* Feature;
        const Engine::Asked<void()>* Redraw;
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
            (*feature->Redraw)();
        }
    };
}

extern const Words WorldWords{
    .Effects =
        {
            {"story", "id:story! origin:object", "", GainStory},
            {"world",
             "useParts:yes useSteamEngine:yes useBottle:yes usePackage:yes useNewBuyerPack:yes usePearls:yes useHeal:yes useGarden:yes", "",
             GainWorld},
        },
};

}
