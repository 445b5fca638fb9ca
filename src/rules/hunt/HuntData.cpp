#include "rules/hunt/HuntData.h"

#include "content/reading/Json.h"
#include "content/records/people/Person.h"
#include "content/store/Collection.h"
#include "engine/core/Maths.h"
#include "rules/people/PeopleHelper.h"
#include "rules/work/Hourglass.h"

#include <algorithm>
#include <fmt/format.h>

namespace ThornwakeIsland::Logic
{

using namespace Engine;
namespace Hourglass = Data::Hourglass;

HuntState HuntState::Current;

// ---- As it is stored ----

std::optional<HuntData> HuntData::FromJson(std::string_view text, const HuntSettings& settings, DateTime now)
{
    HuntData data;
    if (!Data::Json::Read(text).Into(data)) return std::nullopt;
    data.Level = std::max(data.Level, 1);
    data.Tier = std::clamp(data.Tier, 1, HuntSettings::Tiers);
    data.HuntStart = Hourglass::DateTimeFromString(data._huntStart);
    data.HuntEnd = Hourglass::DateTimeFromString(data._huntEnd);
    data.HuntCurrent = Hourglass::DateTimeFromString(data._huntCurrent);
    data.HuntLastCompleted = data._lastCompleted.empty() ? now : Hourglass::DateTimeFromString(data._lastCompleted); // not yet noted

    // Settings may have changed, and a clock may have been wrong: no hunt is longer, or farther away, than it can be.
    DateTime latest = now + settings.HuntCooldown();
    if (data.HuntStart > latest) data.HuntStart = latest;
    if (data.HuntEnd - data.HuntStart > settings.HuntDuration()) data.HuntEnd = data.HuntStart + settings.HuntDuration();
    data.HuntEnd = std::max(data.HuntStart, data.HuntEnd);
    return data;
}

std::string HuntData::ToJson()
{
    _huntStart = Hourglass::DateTimeToString(HuntStart);
    _huntEnd = Hourglass::DateTimeToString(HuntEnd);
    _huntCurrent = Hourglass::DateTimeToString(HuntCurrent);
    _lastCompleted = Hourglass::DateTimeToString(HuntLastCompleted);
    return Data::Json::Of(*this).Write();
}

// ---- How it goes on ----

void HuntData::MarkTime(const HuntSettings& settings, DateTime now, bool skipWait)
{
    HuntStart = skipWait ? now : now + settings.HuntCooldown();
    HuntEnd = HuntStart + settings.HuntDuration();
}

void HuntData::Rush(TimeSpan span)
{
    HuntStart = HuntStart - span;
    HuntEnd = HuntEnd - span;
}

void HuntData::Next()
{
    if (++Tier <= HuntSettings::Tiers) return;
    Tier = HuntSettings::Tiers;
    IsComplete = true;
    AddKills(Enemy.Uid, 1);
}

void HuntData::ChangeLevel(int by, const HuntSettings& settings)
{
    IsComplete = false;
    Level = std::max(Level + by, 1);
    Tier = 1;
    const EnemySpawn* enemy = settings.RandomEnemy(Level);
    Enemy = enemy ? *enemy : EnemySpawn();
}

void HuntData::AddKills(int uid, int kills)
{
    if (uid < 0 || uid > HuntSettings::MostUid) return;
    if (KillCount.size() <= size_t(uid)) KillCount.resize(size_t(uid) + 1);
    KillCount[size_t(uid)] += kills;
}

int HuntData::UniqueKills() const
{
    return int(std::ranges::count_if(KillCount, [](int kills) { return kills > 0; }));
}

std::string HuntData::ToString() const
{
    return fmt::format("[HuntData] = Level: {},Tier: {}", Level, Tier);
}

int CalculateLevelFromVanilla()
{
    constexpr float Beginner = 200, ALevel = 0.03f, Highest = 60;
    float strength = Data::PeopleHelper::SkillAvgCurrent(Data::SkillType::Fight) * float(Data::PeopleHelper::VanillaPeople().size());
    return strength < Beginner ? 1 : int(std::clamp(Round(strength * ALevel), 1.0f, Highest));
}

// ---- At a moment ----

HuntState HuntState::Create(HuntData& data, const HuntSettings& settings, DateTime now, bool isTimeSure)
{
    data.HuntCurrent = now;
    HuntState state;
    state.Data = &data;
    state.Settings = &settings;
    if (!isTimeSure) return state;
    if (now < data.HuntStart && now < data.HuntEnd)
    {
        state.Type = HuntStateType::Waiting;
        state.TimeRemaining = data.HuntStart - now;
        state.TimeTotal = settings.HuntCooldown();
    }
    else if (data.HuntStart < now && now < data.HuntEnd)
    {
        state.Type = HuntStateType::Active;
        state.TimeRemaining = data.HuntEnd - now;
        state.TimeTotal = settings.HuntDuration();
    }
    else if (data.HuntStart < now && data.HuntEnd < now)
        state.Type = HuntStateType::Over;
    return state;
}

std::string HuntState::ToString() const
{
    return fmt::format("[HuntState: Type:{}, TimeRemaining: {} ]", Data::NameOf(Type), TimeRemaining.TotalSeconds());
}

}
