#include "rules/language/Filter.h"

#include "content/reading/ElementReader.h"
#include "content/reading/Xml.h"
#include "content/records/Assignment.h"
#include "content/records/people/Person.h"
#include "content/records/places/Location.h"
#include "content/records/recipes/Story.h"
#include "content/store/Collection.h"
#include "engine/core/Random.h"
#include "rules/helpers/LockExtension.h"

#include <algorithm>
#include <limits>
#include <pugixml.hpp>

namespace ThornwakeIsland::Logic
{

using Data::Base;
using Data::Collection;

namespace
{

void AddPeople(const List<Data::Person*>& people, std::vector<Base*>& candidates)
{
    for (Data::Person* person : people)
        if (std::ranges::find(candidates, person) == candidates.end()) candidates.push_back(person);
}

// The people that belong to whom a rule is about.
void FindPeople(const Base* origin, std::vector<Base*>& candidates)
{
    if (auto* location = As<Data::Location>(origin))
    {
        if (location->Assignment) AddPeople(location->Assignment->People, candidates);
    }
    else if (auto* story = As<Data::Story>(origin))
        AddPeople(story->People, candidates);
    else if (Is<Data::Person>(origin))
        candidates.push_back(const_cast<Base*>(origin));
}

// Each draw takes one candidate out; who is picked already isn't picked again, but the draw is spent.
void PickSome(std::vector<Base*>& candidates, int count, std::vector<Base*>& picked)
{
    for (count = std::min(count, int(candidates.size())); count > 0; --count)
    {
        Base* drawn = Engine::Random::Shared().TakeOne(candidates);
        if (std::ranges::find(picked, drawn) == picked.end()) picked.push_back(drawn);
    }
}

}

Filter::Filter(const pugi::xml_node& element)
{
    struct Word
    {
        std::string_view Name;
        Kind What;
    };
    constexpr Word Words[] = {
        {"one", Kind::One},         {"all", Kind::All},     {"group", Kind::Group},
        {"unknown", Kind::Unknown}, {"known", Kind::Known}, {"not", Kind::Not},
    };
    for (const Word& word : Words)
        if (word.Name == element.name())
            selectors.push_back({word.What, Engine::Name(element.attribute("id").value()),
                                 Data::Factory::ReadInt(element, "num", std::numeric_limits<int>::max())});
    for (const pugi::xml_node& child : element.children())
        for (Selector& selector : Filter(child).selectors) selectors.push_back(std::move(selector));
}

void Filter::Pick(const Base* origin, std::vector<Base*>& picked) const
{
    static std::vector<Base*> candidates; // used again, so that a rule that runs every second needs no memory
    picked.clear();
    for (const Selector& selector : selectors)
    {
        candidates.clear();
        switch (selector.What)
        {
        case Kind::One:
            if (Base* object = Collection::GetObject(selector.Id)) picked.push_back(object);
            break;
        case Kind::Not:
            if (auto found = std::ranges::find(picked, Collection::GetObject(selector.Id)); found != picked.end()) picked.erase(found);
            break;
        case Kind::Group:
            FindPeople(origin, candidates);
            PickSome(candidates, selector.Count, picked);
            break;
        case Kind::All:
        case Kind::Known:
        case Kind::Unknown:
            if (auto* group = Collection::GetGroup(selector.Id.Value())) candidates = group->Items();
            PickSome(candidates, selector.Count, picked);
            if (selector.What == Kind::Known) std::erase_if(picked, LockExtension::IsLocked);
            if (selector.What == Kind::Unknown) std::erase_if(picked, [](Base* object) { return !LockExtension::IsLocked(object); });
            break;
        }
    }
}

std::vector<Base*> Filter::Pick(const Base* origin) const
{
    std::vector<Base*> picked;
    Pick(origin, picked);
    return picked;
}

std::vector<Base*> Filter::Parse(std::string_view xml, const Base* origin)
{
    return Filter(Data::Factory::CreateXmlDocument(xml)).Pick(origin);
}

}
