#include "rules/achievements/Achievement.h"

#include <algorithm>

namespace ThornwakeIsland
{

bool Achievement::IsVisible() const
{
    auto isOver = [](const Achievement& achievement) { return achievement.IsCompleted() && achievement.rewardClaimed; };
    return !(hideCompleted && isOver(*this)) && (!displayCondition || isOver(*displayCondition));
}

float Achievement::Progress() const
{
    return std::clamp(counter / counterTarget, 0.0f, 1.0f);
}

bool Achievement::TriggerEvent(EventTrigger event, std::string_view target, float amount, bool increments)
{
    if (IsCompleted() || event != eventType || (!eventTargetFilter.empty() && target != eventTargetFilter)) return false;
    counter = std::max(counter, increments ? counter + amount : amount);
    if (IsCompleted() && reward == 0) rewardClaimed = true;
    OnUpdate.Raise(IsCompleted(), IsCompleted() && rewardClaimed);
    return IsCompleted();
}

void Achievement::ClaimReward()
{
    if (!IsCompleted() || rewardClaimed) return;
    rewardClaimed = true;
    OnUpdate.Raise(true, true);
}

}
