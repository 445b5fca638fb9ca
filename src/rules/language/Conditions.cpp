#include "content/reading/ElementReader.h"
#include "content/reading/Xml.h"
#include "content/records/Assignment.h"
#include "content/records/items/Item.h"
#include "content/records/people/Person.h"
#include "content/records/places/Build.h"
#include "content/records/places/Consume.h"
#include "content/records/places/Explore.h"
#include "content/records/places/Forage.h"
#include "content/records/recipes/Story.h"
#include "content/store/Collection.h"
#include "engine/core/Log.h"
#include "rules/helpers/BaseExtension.h"
#include "rules/helpers/DurationExtension.h"
#include "rules/helpers/LocationExtension.h"
#include "rules/helpers/LockExtension.h"
#include "rules/helpers/PersonExtension.h"
#include "rules/language/Filter.h"
#include "rules/language/Words.h"

#include <algorithm>
#include <fmt/format.h>
#include <pugixml.hpp>

// The conditions that ask how the island stands.
namespace ThornwakeIsland::Logic
{

using Data::Base;
using Data::Collection;
using pugi::xml_node;

namespace
{

using Run = Check::Run;
using Test = Check::Test;

std::optional<float> ReadFloat(const xml_node& element, const char* attribute)
{
    return Data::Numbers::ReadFloat(element.attribute(attribute).value());
}

// Bounds, which belong to what they bound: `less` is at most, `more` at least.
struct Range
{
    explicit Range(const xml_node& element)
        : Less(ReadFloat(element, "less")), More(ReadFloat(element, "more")), Equal(ReadFloat(element, "equal"))
    {
    }

    bool Contains(float value) const
    {
        constexpr float Given = -1; // an exact value counts only when both bounds say so
        const bool isExact = Equal && Less == Given && More == Given;
        bool isInside = (!Less || value <= *Less) && (!More || value >= *More) && (!isExact || BaseExtension::IsEqual(value, *Equal));
        if (Check::IsExplaining()) Engine::Log::Info(ToString(isInside));
        return isInside;
    }

    std::string ToString(bool isInside) const
    {
        return fmt::format("[RangeCheck]\ncheck: {}\ntarget: 0\nless: {}\nmore: {}\nequal: {}\n", isInside ? "True" : "False",
                           Less.value_or(0), More.value_or(0), Equal.value_or(0));
    }

    std::optional<float> Less, More, Equal;
};

// --- Conditions that ask the same of all that is picked. Nothing picked passes.

template<auto Question> Test Every(const xml_node& element)
{
    return [filter = Filter(element)](Run& run) { return std::ranges::all_of(run.Pick(filter), Question); };
}

template<auto Question> Test No(const xml_node& element)
{
    return [filter = Filter(element)](Run& run) { return std::ranges::none_of(run.Pick(filter), Question); };
}

// What tells whether the work at a place is done. At a site that is discovering it.
const Data::Amount* WorkAt(const Data::Location* location)
{
    auto* explore = As<Data::Explore>(location);
    if (!explore) return location->Amount;
    if (!explore->Discover) throw std::runtime_error(explore->Id.Value() + " can't be discovered");
    return explore->Discover->Amount;
}

// Explored, built, gathered or used up. Whatever isn't of these kinds passes.
template<class... Kinds> bool IsFull(const Base* object)
{
    return !(Is<Kinds>(object) || ...) || BaseExtension::IsFull(WorkAt(static_cast<const Data::Location*>(object)));
}

bool IsDead(const Base* object)
{
    return PersonExtension::IsDead(As<Data::Person>(object));
}

bool IsDeadOrNobody(const Base* object)
{
    return !Is<Data::Person>(object) || IsDead(object);
}

bool IsOccupiedOrNoPlace(const Base* object)
{
    return !Is<Data::Location>(object) || LocationExtension::IsOccupied(As<Data::Location>(object));
}

template<bool Wanted> Test Remembers(const xml_node& element)
{
    return [id = Text(element.attribute("id").value()), filter = Filter(element)](Run& run)
    { return std::ranges::all_of(run.Pick(filter), [&](const Base* object) { return object->Memory.Contains(id) == Wanted; }); };
}

template<bool Wanted> Test IsOlder(const xml_node& element)
{
    Data::Duration duration = Data::Factory::CreateDuration(element);
    return [span = DurationExtension::Countdown(&duration), filter = Filter(element)](Run& run)
    {
        return std::ranges::all_of(run.Pick(filter),
                                   [&](const Base* object) { return LockExtension::IsOldEnough(object, span) == Wanted; });
    };
}

// --- The others

Test ItemAmount(const xml_node& element)
{
    return [id = Engine::Name(element.attribute("item").value()), max = ReadFloat(element, "max")](Run&)
    {
        auto* item = As<Data::Item>(Collection::GetObject(id));
        if (!item || !item->Amount) throw std::runtime_error("itemAmount of \"" + id.Value() + "\", which is no item");
        return max && item->Amount->Current() >= *max;
    };
}

Test LocationProgress(const xml_node& element)
{
    return [range = Range(element), filter = Filter(element)](Run& run)
    {
        run.Info.Progress = 0;
        bool isInside = false;
        for (const Base* object : run.Pick(filter))
        {
            auto* location = As<Data::Location>(object);
            if (!location) continue;
            run.Info.Progress = range.More.value_or(0);
            isInside = range.Contains(BaseExtension::Progress(location->Amount));
            if (!isInside) break;
        }
        return isInside;
    };
}

Test PersonEnergy(const xml_node& element)
{
    bool ofMax = ReadFloat(element, "max").has_value();
    if (!ofMax && !ReadFloat(element, "current")) return [](Run&) { return true; };
    auto isInside = [range = Range(element), ofMax](const Base* object)
    {
        auto* person = As<Data::Person>(object);
        return !person || !person->Energy || range.Contains(ofMax ? person->Energy->Max : person->Energy->Current());
    };
    return [isInside, filter = Filter(element)](Run& run) { return std::ranges::all_of(run.Pick(filter), isInside); };
}

// The people at a place or in a story; null for any other origin. A place that nobody was sent to has an empty list.
const List<Data::Person*>* PeopleOf(const Base* origin)
{
    static const List<Data::Person*> Nobody;
    if (auto* location = As<Data::Location>(origin)) return location->Assignment ? &location->Assignment->People : &Nobody;
    if (auto* story = As<Data::Story>(origin)) return &story->People;
    return nullptr;
}

Test PersonTogether(const xml_node& element)
{
    bool inverted = std::string_view(element.attribute("option").value()) == "not";
    std::optional<int> count;
    if (!std::string_view(element.attribute("num").value()).empty()) count = Data::Factory::ReadWhole(element, "num");
    return [inverted, count, filter = Filter(element)](Run& run)
    {
        const std::vector<Base*>& picked = run.Pick(filter);
        if (picked.empty()) return false;
        const auto* people = PeopleOf(run.Origin);
        if (!people) return !inverted;
        auto* location = As<Data::Location>(run.Origin);
        bool isComparing = !location || LocationExtension::IsBusyWorking(location); // before, only how many they are counts
        bool together = !count || *count == people->Count();
        for (Base* object : picked)
            if (auto* person = As<Data::Person>(object); person && isComparing) together = together && people->Contains(person);
        return together != inverted;
    };
}

Test PersonApart(const xml_node& element)
{
    return [filter = Filter(element)](Run& run)
    {
        const auto* people = PeopleOf(run.Origin);
        return std::ranges::none_of(run.Pick(filter), [&](Base* object)
                                    { return people && Is<Data::Person>(object) && people->Contains(static_cast<Data::Person*>(object)); });
    };
}

// How often what is picked has changed, all together.
Test NumOfUse(const xml_node& element)
{
    return [range = Range(element), filter = Filter(element)](Run& run)
    {
        float uses = 0;
        for (const Base* object : run.Pick(filter))
        {
            const Data::Amount* amount = nullptr;
            if (auto* location = As<Data::Location>(object)) amount = location->Amount;
            if (auto* item = As<Data::Item>(object)) amount = item->Amount;
            if (auto* person = As<Data::Person>(object)) amount = person->Energy;
            if (amount) uses += amount->Sequence;
        }
        return range.Contains(uses);
    };
}

Test Chance(const xml_node& element)
{
    return [range = Range(element)](Run& run) { return range.Contains(run.Info.Random); };
}

}

using namespace LockExtension;
using enum Check::Turn;

extern const Words StateWords{
    .Conditions =
        {
            {"sealed", "", "picks", Every<IsSealed>},
            {"unsealed", "", "picks", No<IsSealed>},
            {"locked", "", "picks", Every<IsLocked>},
            {"unlocked", "", "picks", No<IsLocked>},
            {"itemAmount", "item:item! max:positive!", "", ItemAmount},
            {"locationExplored", "", "picks:explore,build", Every<IsFull<Data::Build, Data::Explore>>, ResettingProgress},
            {"locationBuilt", "", "picks:explore,build", Every<IsFull<Data::Build, Data::Explore>>, ResettingProgress},
            {"locationConsumed", "", "picks:explore,build", Every<IsFull<Data::Build, Data::Explore>>, ResettingProgress},
            {"locationForaged", "", "picks:forage", Every<IsFull<Data::Forage, Data::Consume>>, ResettingProgress},
            {"locationComplete", "", "picks:explore,forage,build", Every<IsFull<Data::Location>>, ResettingProgress},
            {"locationBusy", "", "picks:place", Every<IsOccupiedOrNoPlace>},
            {"locationProgress", "less:part more:part", "picks:explore,forage,build", LocationProgress, Always},
            {"personEnergy", "max:number current:number less:number more:number", "picks:person", PersonEnergy},
            {"personDead", "", "picks:person", Every<IsDeadOrNobody>},
            {"personAlive", "", "picks:person", No<IsDead>},
            {"personTogether", "num:whole option:not", "picks:person", PersonTogether},
            {"personApart", "", "picks:person", PersonApart},
            {"numOfUse", "less:whole more:whole", "picks", NumOfUse, Always},
            {"older", "days:whole hours:whole minutes:whole seconds:whole", "picks", IsOlder<true>},
            {"younger", "days:whole hours:whole minutes:whole seconds:whole", "picks", IsOlder<false>},
            {"hasMemory", "id:word!", "picks", Remembers<true>},
            {"noMemory", "id:word!", "picks", Remembers<false>},
            {"chance", "less:part more:part", "", Chance, Always},
        },
};

}
