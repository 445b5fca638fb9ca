/*
 * Keeps the wait between two videos as a delay and the moment it was last changed, both in one
 * record. Changes go through Step, which stamps the present time and writes the record at once, so
 * callers have nothing to save.
 */
#include "shop/rewards/RewardData.h"

#include "content/store/Collection.h"
#include "content/store/KeptRecord.h"
#include "rules/work/Hourglass.h"

#include <algorithm>

namespace ThornwakeIsland
{

using Data::Collection;
using Engine::DateTime;
using Engine::TimeSpan;
namespace Hourglass = Data::Hourglass;

static constexpr const char* Key = "rewardData";
static constexpr float Shortest = 15, Longest = 240, Idle = 1800;

RewardData RewardData::Load()
{
    Collection::TryRemoveInt("rewards"); // a saved game may have it; nothing reads it
    RewardData data;
    double now = Hourglass::ConvertToUnixTimestamp(Hourglass::ProjectedNow());
    Data::KeptRecord::Read(Key, data);
    // The same delay starts again from now, so the wait is at most that delay.
    if (data.ConvertedTime > now) data.Step(data.Delay); // one wrong date of the device would count for years
    return data;
}

DateTime RewardData::Time() const
{
    return Hourglass::ConvertFromUnixTimestamp(ConvertedTime);
}

bool RewardData::CanShowAd() const
{
    return Delay <= 0 || Time() + TimeSpan::FromSeconds(Delay) <= Hourglass::ProjectedNow();
}

void RewardData::NextDelay()
{
    // From 0 the steps are 15, 30, 60, 120 and 240; twice 240 is cut back to 240.
    Step(std::clamp(Delay * 2, Shortest, Longest));
}

void RewardData::TryToReset()
{
    // A delay of 0 is left alone, which spares a write at each look.
    if (Delay > 0 && Time() + TimeSpan::FromSeconds(Idle) <= Hourglass::ProjectedNow()) Step(0);
}

void RewardData::Step(float delay)
{
    Delay = delay;
    ConvertedTime = Hourglass::ConvertToUnixTimestamp(Hourglass::ProjectedNow());
    Data::KeptRecord::Write(Key, *this);
}

}
