#include "content/reading/Factory.h"
#include "content/records/people/Person.h"
#include "rules/Show.h"
#include "rules/helpers/PersonExtension.h"
#include "rules/language/Filter.h"
#include "rules/language/Gain.h"
#include "rules/language/Words.h"

#include <pugixml.hpp>

// Effects on people, and on what objects remember.
namespace ThornwakeIsland::Logic
{

using Data::Base;
using pugi::xml_node;

template<class M> static Effect ForEachPerson(const xml_node& element, const M& modifier)
{
    return [modifier, filter = Filter(element)](Base* origin)
    {
        std::vector<Base*> picked = filter.Pick(origin);
        for (Base* object : picked)
            if (auto* person = As<Data::Person>(object)) PersonExtension::Add(person, modifier);
        Gain::Refresh(picked);
    };
}

static Effect GainSkillModifier(const xml_node& element)
{
    return ForEachPerson(element, Data::Factory::CreateSkillModifier(element));
}

static Effect GainEnergyModifier(const xml_node& element)
{
    return [change = ForEachPerson(element, Data::Factory::CreateEnergyModifier(element))](Base* origin)
    {
        change(origin);
        Show::People();
    };
}

static Effect GainAddMemory(const xml_node& element)
{
    return [id = Text(element.attribute("id").value()), filter = Filter(element)](Base* origin)
    {
        for (Base* object : filter.Pick(origin))
            if (!object->Memory.Contains(id)) object->Memory.Add(id);
    };
}

static Effect GainRemoveMemory(const xml_node& element)
{
    return [id = Text(element.attribute("id").value()), filter = Filter(element)](Base* origin)
    {
        for (Base* object : filter.Pick(origin)) object->Memory.Remove(id);
    };
}

extern const Words PeopleWords{
    .Effects =
        {
            {"skillModifier", "type:SkillType! min:number max:number current:number", "picks:person", GainSkillModifier},
            {"energyModifier", "min:number max:number current:number", "picks:person", GainEnergyModifier},
            {"addMemory", "id:word!", "picks", GainAddMemory},
            {"removeMemory", "id:word!", "picks", GainRemoveMemory},
        },
};

}
