#include "rules/language/Gain.h"

#include "content/reading/Factory.h"
#include "content/reading/XmlReader.h"
#include "content/records/places/Location.h"
#include "content/records/recipes/Want.h"
#include "content/store/Collection.h"
#include "rules/Show.h"
#include "rules/language/RuleText.h"
#include "rules/language/Words.h"

#include <fmt/format.h>
#include <pugixml.hpp>

namespace ThornwakeIsland::Logic
{

using Data::Base;
using pugi::xml_node;

Gain::Gain(const xml_node& gain)
{
    for (const xml_node& element : gain.children())
        if (Effect effect = ReadEffect(element)) effects.push_back(std::move(effect));
}

void Gain::Apply(Base* origin) const
{
    for (const Effect& effect : effects) effect(origin);
}

void Gain::Parse(std::string_view xml, Base* origin)
{
    RuleText(xml).Gain().Apply(origin);
}

void Gain::Parse(const TriggeredWant& triggered)
{
    struct Running
    {
        explicit Running(float value) { progress = value; }
        ~Running() { progress = -1; }
    } running(triggered.CheckInfo.Progress);
    std::shared_ptr<const RuleText> rule = RuleText::Of(*triggered.Want); // the want's text may change while it runs
    rule->Gain().Apply(triggered.Origin);
}

static std::string Wrap(std::string_view element, std::string_view content)
{
    return fmt::format("<?xml version=\"1.0\" encoding=\"UTF-8\"?>\n<{0}>\n\t{1}\n</{0}>", element, content);
}

std::string Gain::WrapInCheck(std::string_view conditions)
{
    return Wrap("check", conditions);
}

std::string Gain::WrapInGain(std::string_view effects)
{
    return Wrap("gain", effects);
}

void Gain::Refresh(const std::vector<Base*>& changed)
{
    if (IsNew) Show::Changed(changed);
}

// --- Looking into a rule without running it

// Calls found(element) for each effect of that name. What stands inside other effects isn't looked at.
template<class F> static void ForEachEffect(std::string_view xml, std::string_view name, F found)
{
    Data::XmlReader reader(xml);
    for (bool isOpen = true; reader.Read(isOpen);)
    {
        const xml_node& element = reader.Node();
        const EffectWord* word = FindEffect(element.name());
        isOpen = !word || word->HoldsEffects;
        if (element.name() == name) found(element);
    }
}

template<class M> static std::vector<M> FindModifiers(std::string_view xml, std::string_view name, M (*read)(const xml_node&))
{
    std::vector<M> modifiers;
    try
    {
        ForEachEffect(xml, name, [&](const xml_node& element) { modifiers.push_back(read(element)); });
    }
    catch (const std::runtime_error&) // what was found so far is the answer
    {
    }
    return modifiers;
}

std::vector<Data::EnergyModifier> Gain::FindEnergyModifiers(std::string_view xml)
{
    return FindModifiers(xml, "energyModifier", Data::Factory::CreateEnergyModifier);
}

std::vector<Data::SkillModifier> Gain::FindSkillModifiers(std::string_view xml)
{
    return FindModifiers(xml, "skillModifier", Data::Factory::CreateSkillModifier);
}

std::vector<Gain::Bonus> Gain::FindBonuses(std::string_view xml, std::string_view effect)
{
    std::vector<Bonus> bonuses;
    auto read = [&](const xml_node& element) {
        bonuses.push_back({Data::Factory::CreateDurationModifier(element).PercentMax, Filter(element).Pick(nullptr)});
    };
    ForEachEffect(xml, effect, read);
    return bonuses;
}

std::vector<Data::Location*> Gain::FindUpgrade(std::string_view xml)
{
    std::vector<Data::Location*> upgrade;
    auto isUpgrade = [&](const xml_node& element)
    {
        if (std::string_view(element.name()) != "upgrade") return false;
        upgrade = {Data::Collection::GetObject<Data::Location>(element.attribute("from").value()),
                   Data::Collection::GetObject<Data::Location>(element.attribute("to").value())};
        return upgrade[0] && upgrade[1];
    };
    return Data::Factory::CreateXmlDocument(xml).find_node(isUpgrade) ? upgrade : std::vector<Data::Location*>();
}

}
