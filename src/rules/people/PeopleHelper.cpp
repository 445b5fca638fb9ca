#include "rules/people/PeopleHelper.h"

#include "content/records/Equipment.h"
#include "content/records/Modifier.h"
#include "content/records/items/Item.h"
#include "content/records/people/Person.h"
#include "content/store/Collection.h"
#include "rules/helpers/LockExtension.h"
#include "rules/helpers/PersonExtension.h"

#include <algorithm>
#include <optional>

namespace ThornwakeIsland::Data::PeopleHelper
{

// Of what the measure finds in each person.
template<class Measure> static float Average(Measure measure)
{
    float sum = 0;
    int count = 0;
    for (const Person* person : VanillaPeople())
        if (std::optional<float> value = measure(person))
        {
            sum += *value;
            ++count;
        }
    return count ? sum / float(count) : 0;
}

std::vector<Person*> VanillaPeople()
{
    std::vector<Person*> people;
    for (Person* person : Collection::GetGroup<Person>("person"))
        if (Logic::PersonExtension::IsVanilla(person) && !Logic::LockExtension::IsSealed(person) &&
            std::ranges::find(people, person) == people.end())
            people.push_back(person);
    return people;
}

float HpAvgCurrent()
{
    return Average([](const Person* person) { return person->Energy ? std::optional(person->Energy->Current()) : std::nullopt; });
}

float HpAvgMax()
{
    return Average([](const Person* person) { return person->Energy ? std::optional(person->Energy->Max) : std::nullopt; });
}

float SkillAvgCurrent(SkillType type)
{
    return Average(
        [&](const Person* person) -> std::optional<float>
        {
            const Skill* skill = Logic::PersonExtension::FindSkill(person, type);
            if (!skill) return std::nullopt;
            return skill->Current() - EquipmentBonus(person, type);
        });
}

float SkillAvgMax(SkillType type)
{
    return Average(
        [&](const Person* person)
        {
            const Skill* skill = Logic::PersonExtension::FindSkill(person, type);
            return skill ? std::optional(skill->Max) : std::nullopt;
        });
}

float EquipmentBonus(const Person* person, SkillType type)
{
    float bonus = 0;
    auto add = [&](const List<SkillModifier*>& modifiers)
    {
        for (const SkillModifier* modifier : modifiers)
            if (modifier->Type == type) bonus += modifier->Current;
    };
    if (!person->Equipment) return 0;
    if (person->Equipment->Tool) add(person->Equipment->Tool->SkillModifiers);
    if (person->Equipment->Hat) add(person->Equipment->Hat->SkillModifiers);
    return bonus;
}

}
