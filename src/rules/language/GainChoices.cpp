#include "content/reading/Factory.h"
#include "content/reading/Numbers.h"
#include "engine/core/Random.h"
#include "rules/language/Gain.h"
#include "rules/language/Words.h"

#include <algorithm>
#include <limits>
#include <optional>
#include <pugixml.hpp>

// Effects that hold others: all of them, or some by chance.
namespace ThornwakeIsland::Logic
{

using Data::Base;
using pugi::xml_node;

static Effect GainNested(const xml_node& element)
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
            Give = ReadEffect(element);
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

static Effect GainSelect(const xml_node& element)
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

extern const Words ChoiceWords{
    .Effects = {{"gain", "", "@effects", GainNested, true}, {"select", "num:whole!", "selectItem @effects", GainSelect}},
};

}
