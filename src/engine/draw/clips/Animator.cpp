#include "engine/draw/clips/Animator.h"

#include "engine/core/Log.h"

#include <algorithm>

namespace Engine
{

Animator& Animator::State(std::string name, std::string clip)
{
    states.push_back({std::move(name), std::move(clip)});
    return *this;
}

Animator::RuleEntry& Animator::Rule(std::string from, std::string to)
{
    rules.emplace_back();
    rules.back().from = std::move(from);
    rules.back().to = std::move(to);
    return rules.back();
}

float& Animator::Value(std::string_view name)
{
    for (ValueEntry& value : values)
        if (value.Name == name) return value.Number;
    values.push_back({std::string(name), 0});
    return values.back().Number;
}

const std::string& Animator::Current() const
{
    static const std::string none;
    return current < 0 ? none : states[size_t(current)].Name;
}

void Animator::OnEnable()
{
    current = -1;
    for (ValueEntry& value : values) value.Number = 0;
    ClipPlayer::OnEnable();
}

void Animator::Restart(std::string_view state, float at)
{
    Enter(state, at);
}

void Animator::Enter(std::string_view name, float at)
{
    auto to = std::ranges::find(states, name, &StateEntry::Name);
    if (to == states.end()) return Log::Error("no state " + std::string(name) + " on " + Object->Name);
    if (current >= 0) OnLeaveState.Raise(Current());
    current = int(to - states.begin());
    const Clip* clip = to->Clip.empty() ? nullptr : Clip::Get(to->Clip);
    Play(clip, clip ? at * clip->Seconds() : 0);
    OnEnterState.Raise(Current());
}

void Animator::Step(float seconds)
{
    if (states.empty()) return;
    if (current < 0) Enter(states[0].Name, 0);
    ClipPlayer::Step(seconds);
    for (const RuleEntry& rule : rules)
        if ((rule.from.empty() ? rule.to != Current() : rule.from == Current()) && Holds(rule))
        {
            for (const auto& condition : rule.conditions)
                if (condition.What == RuleEntry::Test::Trigger) Value(condition.Value) = 0;
            return Enter(rule.to, 0);
        }
}

bool Animator::Holds(const RuleEntry& rule)
{
    using Test = RuleEntry::Test;
    for (const auto& condition : rule.conditions)
    {
        float value = condition.What == Test::End ? 0 : Value(condition.Value);
        bool holds = condition.What == Test::End     ? IsRound()
                     : condition.What == Test::Above ? value > condition.Limit
                     : condition.What == Test::Below ? value < condition.Limit
                     : condition.What == Test::Off   ? value == 0
                                                     : value != 0;
        if (!holds) return false;
    }
    return true;
}

}
