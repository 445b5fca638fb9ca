#include "content/reading/ElementReader.h"
#include "engine/core/Random.h"
#include "rules/language/Gain.h"
#include "rules/language/Words.h"

#include <algorithm>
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
    explicit Choice(const xml_node& element) : Weight(Data::Factory::ReadInt(element, "selectChance", 1))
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

}

static Effect GainSelect(const xml_node& element)
{
    int num = std::max(Data::Factory::ReadWhole(element, "num"), 1);
    std::vector<Choice> all;
    for (const xml_node& child : element.children()) all.emplace_back(child);

    return [num, all = std::move(all)](Base* origin)
    {
        std::vector<const Choice*> left;
        for (const Choice& choice : all)
            if (!choice.Condition || choice.Condition->Evaluate(origin).CanTrigger) left.push_back(&choice);
        for (int picks = std::min(num, int(left.size())); picks > 0; --picks)
        {
            const Choice** drawn = Engine::Random::Shared().OneBy(left, &Choice::Weight);
            if (!drawn) return;
            const Choice* choice = *drawn;
            left.erase(left.begin() + (drawn - left.data()));
            if (choice->Give) choice->Give(origin);
        }
    };
}

extern const Words ChoiceWords{
    .Effects = {{"gain", "", "@effects", GainNested, true}, {"select", "num:whole!", "selectItem @effects", GainSelect}},
};

}
