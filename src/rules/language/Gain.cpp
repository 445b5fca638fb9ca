#include "rules/language/Gain.h"

#include "content/reading/Factory.h"
#include "content/reading/Numbers.h"
#include "content/reading/Xml.h"
#include "content/records/places/Location.h"
#include "content/records/recipes/Want.h"
#include "content/store/Collection.h"
#include "engine/core/Random.h"
#include "rules/Show.h"
#include "rules/language/Effects.h"
#include "rules/language/RuleText.h"

#include <algorithm>
#include <limits>
#include <pugixml.hpp>
#include <unordered_map>

namespace ThornwakeIsland::Logic
{

using Data::Base;
using pugi::xml_node;

// What each effect is called in rules. Other names are ignored.
static const std::unordered_map<std::string_view, Effect (*)(const xml_node&)> Words = {
    {"gain", GainNested},
    {"select", GainSelect},
    {"unlock", GainUnlock},
    {"lock", GainLock},
    {"itemModifier", GainItemModifier},
    {"cap", GainCap},
    {"itemAmountModifier", GainItemAmountModifier},
    {"durationModifier", GainDurationModifier},
    {"upgrade", GainUpgrade},
    {"skillModifier", GainSkillModifier},
    {"energyModifier", GainEnergyModifier},
    {"addMemory", GainAddMemory},
    {"removeMemory", GainRemoveMemory},
    {"story", GainStory},
    {"world", GainWorld},
    {"potions", GainPotions},
    {"pearls", GainPearls},
    {"gardenReward", GainGardenReward},
    {"rateApp", GainRateApp},
    {"likePage", GainLikePage},
    {"twitter", GainTwitter},
    {"support", GainSupport},
    {"pelmar2Store", GainPi2Store},
    {"pelmar2Seen", GainPi2Seen},
    {"pelmar2Playing", GainPi2Playing},
};

// Null when the element is no effect. One that makes no sense fails when its turn comes.
static Effect Read(const xml_node& element)
{
    auto word = Words.find(element.name());
    if (word == Words.end()) return nullptr;
    try
    {
        return word->second(element);
    }
    catch (...)
    {
        return [mistake = std::current_exception()](Base*) { std::rethrow_exception(mistake); };
    }
}

Gain::Gain(const xml_node& gain)
{
    for (const xml_node& element : gain.children())
        if (Effect effect = Read(element)) effects.push_back(std::move(effect));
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

void RefreshViews(const std::vector<Base*>& changed)
{
    if (Gain::IsNew) Show::Changed(changed);
}

// --- Choices

Effect GainNested(const xml_node& element)
{
    return [gain = Gain(element)](Base* origin) { gain.Apply(origin); };
}

namespace
{

// One of the things that a <select> may give: an effect, or an item with a condition and several effects.
struct Choice
{
    explicit Choice(const xml_node& element) : Weight(Data::Numbers::ReadInt(element.attribute("selectChance").value()).value_or(1))
    {
        if (std::string_view(element.name()) != "selectItem")
        {
            Give = Read(element);
            return;
        }
        if (xml_node conditions = element.child("check")) Condition.emplace(conditions);
        xml_node content = element.child("content");
        Give = GainNested(content ? content : element);
    }

    int Weight;
    std::optional<Check> Condition;
    Effect Give; // none when the element is no effect
};

// A place in the list, as likely as its weight says. None when nothing weighs anything.
std::optional<size_t> Draw(const std::vector<const Choice*>& choices)
{
    int64_t all = 0;
    for (const Choice* choice : choices) all += choice->Weight;
    int64_t drawn = Engine::Random::Shared().Range(0, int(std::clamp<int64_t>(all, 0, std::numeric_limits<int>::max())));
    for (size_t i = 0; i < choices.size(); ++i)
    {
        if (drawn >= 0 && drawn < choices[i]->Weight) return i;
        drawn -= choices[i]->Weight;
    }
    return std::nullopt;
}

}

Effect GainSelect(const xml_node& element)
{
    std::optional<int> num = Data::Numbers::ReadInt(element.attribute("num").value());
    if (!num) throw Data::ContentError("select without a whole number as num");
    std::vector<Choice> all;
    for (const xml_node& child : element.children()) all.emplace_back(child);

    return [num = std::max(*num, 1), all = std::move(all)](Base* origin)
    {
        std::vector<const Choice*> left;
        for (auto choice = all.rbegin(); choice != all.rend(); ++choice)
            if (!choice->Condition || choice->Condition->Evaluate(origin).CanTrigger) left.insert(left.begin(), &*choice);
        for (int picks = std::min(num, int(left.size())); picks > 0; --picks)
        {
            std::optional<size_t> drawn = Draw(left);
            if (!drawn) continue;
            const Choice* choice = left[*drawn];
            left.erase(left.begin() + ptrdiff_t(*drawn));
            if (choice->Give) choice->Give(origin);
        }
    };
}

// --- Looking into a rule without running it

// Calls found(element) for each effect of that name. What stands inside other effects isn't looked at.
template<class F> static void ForEachEffect(const xml_node& element, std::string_view name, F found)
{
    static constexpr std::string_view Commands[] = {
        "unlock",
        "lock",
        "story",
        "itemModifier",
        "skillModifier",
        "energyModifier",
        "healthModifier",
        "itemAmountModifier",
        "durationModifier",
        "upgrade",
        "world",
        "login",
        "rateApp",
        "likePage",
        "inviteFriends",
        "support",
        "addMemory",
        "removeMemory",
        "cap",
        "liveEvent",
        "generate",
        "potions",
        "pearls",
        "manager",
        "select",
        "gardenReward",
        "damselCastle",
        "mechIsland",
        "pelmar2Store",
        "pelmar2Seen",
        "pelmar2Playing",
    };
    if (element.name() == name)
        found(element);
    else if (std::ranges::find(Commands, element.name()) == std::end(Commands))
        for (const xml_node& child : element.children()) ForEachEffect(child, name, found);
}

template<class M> static std::vector<M> FindModifiers(std::string_view xml, std::string_view name, M (*read)(const xml_node&))
{
    std::vector<M> modifiers;
    try
    {
        ForEachEffect(Data::Factory::CreateXmlDocument(xml), name, [&](const xml_node& element) { modifiers.push_back(read(element)); });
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
