#include "rules/isles/DamselVisit.h"

namespace ThornwakeIsland::Logic
{

using namespace Engine;

DateTime StartOf(const DamselData& data)
{
    return UnixEpoch + TimeSpan::FromSeconds(data.startTime);
}

void BeginVisit(DamselData& data, DateTime now)
{
    data.startTime = (now - UnixEpoch).TotalSeconds() - 1;
}

DamselStateType CalculateState(const DamselData& data, const DamselSettings& settings, DateTime now, bool isTimeSure)
{
    if (!isTimeSure) return DamselStateType::None;
    if (data.isCompleted) return DamselStateType::Finished;
    const DateTime start = StartOf(data);
    if (start < now && now < start + settings.Duration()) return DamselStateType::Active;
    if (start < now && now > start + settings.Delay()) return DamselStateType::Reset;
    return DamselStateType::Waiting;
}

}
