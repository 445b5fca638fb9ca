#include "rules/fight/Enemy.h"

#include "content/reading/ElementReader.h"
#include "content/records/people/Person.h"
#include "content/store/Collection.h"
#include "rules/fight/EnemySettings.h"
#include "rules/helpers/BaseExtension.h"
#include "rules/people/PeopleHelper.h"

#include <cmath>
#include <fmt/format.h>

namespace ThornwakeIsland
{

using Data::Factory::ReadFloat, Data::Factory::ReadInt;

static void WriteNumber(pugi::xml_node element, const char* attribute, float value)
{
    if (!element.attribute(attribute)) element.append_attribute(attribute);
    element.attribute(attribute) = fmt::format("{:.7G}", value).c_str();
}

Enemy::Enemy(const StoryElement& element) : Enemy(element.Node)
{
    node = element;
    for (pugi::xml_node& child : element.Node.children())
    {
        std::string_view name = child.name();
        if (name == "settings") rollValue = ReadFloat(child, "roll", 0.5f);
        if (name != "power" && name != "toughness") continue;
        const auto& [strength, amount] =
            name == "power" ? std::pair<Strength&, Data::Amount&>(power, skill) : std::pair<Strength&, Data::Amount&>(toughness, energy);
        if (std::exchange(strength.IsFixed, true)) continue;
        WriteNumber(child, "current", amount.RawCurrent);
        WriteNumber(child, "max", amount.Max);
    }
}

Enemy::Enemy(const pugi::xml_node& element) : id(Data::Factory::ReadText(element, "id"))
{
    skill.Type = Data::SkillType::Fight;
    level = ReadInt(element, "level");
    tier = ReadInt(element, "tier");
    power = Read(element.child("power"), skill);
    toughness = Read(element.child("toughness"), energy);
    Measure();
}

Enemy::Strength Enemy::Read(const pugi::xml_node& element, Data::Amount& amount)
{
    Strength strength{ReadFloat(element, "value", 1), std::max(ReadInt(element, "hits", 1), 1)};
    strength.IsFixed = !element || (*element.attribute("current").value() && *element.attribute("max").value());
    if (!element) return strength;
    amount.Max = ReadFloat(element, "max", 1);
    amount.RawCurrent = ReadFloat(element, "current", 1);
    return strength;
}

void Enemy::Write(pugi::xml_node element, const std::string& personId, const EnemySettings& settings)
{
    auto write = [&](const char* name, const char* attribute, float value)
    {
        if (!element.child(name)) element.append_child(name);
        WriteNumber(element.child(name), attribute, value);
    };
    if (!element.attribute("id")) element.append_attribute("id");
    element.attribute("id") = personId.c_str();
    write("power", "max", settings.FightSkillMax);
    write("power", "current", settings.FightSkillCurrent);
    write("toughness", "max", settings.EnergyMax);
    write("toughness", "current", settings.EnergyCurrent);
    write("settings", "roll", settings.Chance / 100);
}

void Enemy::Measure()
{
    namespace PeopleHelper = Data::PeopleHelper;
    person = Data::Collection::GetObject<Data::Person>(id);
    if (!power.IsFixed)
        skill.RawCurrent = skill.Max = std::max(std::floor(PeopleHelper::HpAvgMax() * power.Value / float(power.Hits)), 1.f);
    if (!toughness.IsFixed)
        energy.RawCurrent = energy.Max = std::floor(PeopleHelper::SkillAvgMax(Data::SkillType::Fight) * toughness.Value *
                                                    float(toughness.Hits) * float(PeopleHelper::VanillaPeople().size()));
}

bool Enemy::Dead() const
{
    return Logic::BaseExtension::IsEmpty(&energy);
}

void Enemy::TakeDamage(const Data::EnergyModifier& modifier)
{
    Logic::BaseExtension::Change(&energy, Logic::BaseExtension::Add(modifier));
    for (pugi::xml_node& child : node.Node.children("toughness")) WriteNumber(child, "current", Toughness());
}

}
