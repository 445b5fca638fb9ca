#include "rules/language/Check.h"

#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "rules/language/Filter.h"
#include "rules/language/RuleText.h"
#include "rules/language/Words.h"

#include <fmt/format.h>
#include <pugixml.hpp>

namespace ThornwakeIsland::Logic
{

using Data::Base;
using pugi::xml_node;

const std::vector<Base*>& Check::Run::Pick(const Filter& filter)
{
    static std::vector<Base*> picked;
    filter.Pick(Origin, picked);
    return picked;
}

Check::Check(const xml_node& check)
{
    for (const xml_node& element : check.children())
    {
        const ConditionWord* word = FindCondition(element.name());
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

CheckInfo Check::Explain(std::string_view xml, const Base* origin)
{
    struct Explaining
    {
        Explaining() { isExplaining = true; }
        ~Explaining() { isExplaining = false; }
    } explaining;
    CheckInfo info = Parse(xml, origin);
    Engine::Log::Info(info.ToString());
    return info;
}

std::string CheckInfo::ToString() const
{
    return fmt::format("[CheckInfo]canTrigger: {}\nprogress: {}\n", CanTrigger ? "True" : "False", Progress);
}

}
