#include "rules/language/Check.h"

#include "content/reading/Factory.h"
#include "content/reading/Numbers.h"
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
#include "engine/core/Random.h"
#include "rules/helpers/BaseExtension.h"
#include "rules/helpers/DurationExtension.h"
#include "rules/helpers/LocationExtension.h"
#include "rules/helpers/LockExtension.h"
#include "rules/helpers/PersonExtension.h"
#include "rules/language/RuleText.h"

#include <algorithm>
#include <pugixml.hpp>
#include <unordered_map>

namespace ThornwakeIsland::Logic
{

using Data::Base;
using Data::Collection;
using pugi::xml_node;

struct Check::Run
{
    const Base* Origin;
    CheckInfo Info;

    // The list is used again by the next condition.
    const std::vector<Base*>& Pick(const Filter& filter)
    {
        static std::vector<Base*> picked;
        filter.Pick(Origin, picked);
        return picked;
    }
};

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
        constexpr float Given = -1; // an exact value counts only when both bounds say so
        if (Less != Given || More != Given) Equal.reset();
    }

    bool Contains(float value) const
    {
        return (!Less || value <= *Less) && (!More || value >= *More) && (!Equal || BaseExtension::IsEqual(value, *Equal));
    }

    std::optional<float> Less, More, Equal;
};

// --- Conditions that ask the same of all that is picked. Nothing picked passes.

template<class F> auto Every(F question)
{
    return [question](const xml_node& element) -> Test
    { return [question, filter = Filter(element)](Run& run) { return std::ranges::all_of(run.Pick(filter), question); }; };
}

template<class F> auto No(F question)
{
    return [question](const xml_node& element) -> Test
    { return [question, filter = Filter(element)](Run& run) { return std::ranges::none_of(run.Pick(filter), question); }; };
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

Test Remembers(const xml_node& element, bool wanted)
{
    return [id = Text(element.attribute("id").value()), wanted, filter = Filter(element)](Run& run)
    { return std::ranges::all_of(run.Pick(filter), [&](const Base* object) { return object->Memory.Contains(id) == wanted; }); };
}

Test IsOlder(const xml_node& element, bool wanted)
{
    Data::Duration duration = Data::Factory::CreateDuration(element);
    return [span = DurationExtension::Countdown(&duration), wanted, filter = Filter(element)](Run& run)
    {
        return std::ranges::all_of(run.Pick(filter),
                                   [&](const Base* object) { return LockExtension::IsOldEnough(object, span) == wanted; });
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
    std::string_view option = element.attribute("option").value(), num = element.attribute("num").value();
    std::optional<int> count = Data::Numbers::ReadInt(num);
    if (!num.empty() && !count) throw std::runtime_error("personTogether with num=\"" + std::string(num) + "\", which is no whole number");
    return [inverted = option == "not", count, filter = Filter(element)](Run& run)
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

// Without a service everybody is logged in.
Test Social(const xml_node& element, bool wanted)
{
    pugi::xml_attribute service = element.attribute("service");
    bool isLoggedIn = !service || std::string_view(service.value()) == "velmsbrook";
    return [passes = isLoggedIn == wanted](Run&) { return passes; };
}

struct Word
{
    std::function<Test(const xml_node&)> Read;
    Check::Turn Asked = Check::Turn::WhilePassing;
};

const Word* FindWord(std::string_view name)
{
    using namespace LockExtension;
    using enum Check::Turn;
    static const std::unordered_map<std::string_view, Word> Words = {
        {"sealed", {Every(IsSealed)}},
        {"unsealed", {No(IsSealed)}},
        {"locked", {Every(IsLocked)}},
        {"unlocked", {No(IsLocked)}},
        {"itemAmount", {ItemAmount}},
        {"locationExplored", {Every(IsFull<Data::Build, Data::Explore>), ResettingProgress}},
        {"locationBuilt", {Every(IsFull<Data::Build, Data::Explore>), ResettingProgress}},
        {"locationConsumed", {Every(IsFull<Data::Build, Data::Explore>), ResettingProgress}},
        {"locationForaged", {Every(IsFull<Data::Forage, Data::Consume>), ResettingProgress}},
        {"locationComplete", {Every(IsFull<Data::Location>), ResettingProgress}},
        {"locationBusy", {Every(IsOccupiedOrNoPlace)}},
        {"locationProgress", {LocationProgress, Always}},
        {"personEnergy", {PersonEnergy}},
        {"personDead", {Every(IsDeadOrNobody)}},
        {"personAlive", {No(IsDead)}},
        {"personTogether", {PersonTogether}},
        {"personApart", {PersonApart}},
        {"numOfUse", {NumOfUse, Always}},
        {"older", {[](const xml_node& element) { return IsOlder(element, true); }}},
        {"younger", {[](const xml_node& element) { return IsOlder(element, false); }}},
        {"loggedIn", {[](const xml_node& element) { return Social(element, true); }}},
        {"loggedOut", {[](const xml_node& element) { return Social(element, false); }, Always}},
        {"hasMemory", {[](const xml_node& element) { return Remembers(element, true); }}},
        {"noMemory", {[](const xml_node& element) { return Remembers(element, false); }}},
        {"liveEvent", {[](const xml_node&) -> Test { return [](Run&) { return false; }; }}},
        {"chance", {Chance, Always}},
    };
    auto found = Words.find(name);
    return found == Words.end() ? nullptr : &found->second;
}

}

Check::Check(const xml_node& check)
{
    for (const xml_node& element : check.children())
    {
        const Word* word = FindWord(element.name());
        if (!word) continue;
        Test test;
        try
        {
            test = word->Read(element);
        }
        catch (...) // it is a mistake only for who asks this condition
        {
            test = [mistake = std::current_exception()](Run&) -> bool { std::rethrow_exception(mistake); };
        }
        conditions.push_back({std::move(test), word->Asked});
    }
}

CheckInfo Check::Evaluate(const Base* origin) const
{
    Run run{origin, {.CanTrigger = true, .Progress = 1, .Random = Engine::Random::Shared().Value()}};
    for (const Condition& condition : conditions)
    {
        if (condition.Asked == Turn::Always || run.Info.CanTrigger) run.Info.CanTrigger = condition.Holds(run) && run.Info.CanTrigger;
        if (condition.Asked == Turn::ResettingProgress) run.Info.Progress = 1;
    }
    return run.Info;
}

CheckInfo Check::Parse(std::string_view xml, const Base* origin)
{
    return RuleText(xml).Check().Evaluate(origin);
}

CheckInfo Check::Parse(const Data::Recipe& recipe, const Base* origin)
{
    return RuleText::Of(recipe)->Check().Evaluate(origin);
}

}
