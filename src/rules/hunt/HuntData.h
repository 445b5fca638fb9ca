#pragma once

#include "engine/core/values/DateTime.h"
#include "rules/hunt/HuntSettings.h"

#include <optional>
#include <string>
#include <vector>

namespace ThornwakeIsland::Logic
{

// How far the player is in the hunts. It is kept in the game, with times as texts.
struct HuntData
{
    int Level = 1;
    int Tier = 1;               // the fight of the present hunt, 1 to 3
    bool IsComplete = false;    // the last one is won
    EnemySpawn Enemy;           // who is met on this level
    std::vector<int> KillCount; // by Uid
    bool TriedToFight = false;  // with success: one fight of this hunt was won
    std::string _huntStart, _huntEnd, _huntCurrent, _lastCompleted;

    // Between them there is something to hunt. Who has never finished a hunt has the smallest date.
    Engine::DateTime HuntStart, HuntEnd, HuntCurrent, HuntLastCompleted;

    template<class Io> void Fields(Io& field)
    {
        field("Level", Level);
        field("Tier", Tier);
        field("IsComplete", IsComplete);
        field("Enemy", Enemy);
        field("KillCount", KillCount);
        field("TriedToFight", TriedToFight);
        field("_huntStart", _huntStart);
        field("_huntEnd", _huntEnd);
        field("_huntCurrent", _huntCurrent);
        field("_lastCompleted", _lastCompleted);
    }

    static std::optional<HuntData> FromJson(std::string_view text, const HuntSettings& settings, Engine::DateTime now);
    std::string ToJson();

    // When the next hunt is: now, or after a rest.
    void MarkTime(const HuntSettings& settings, Engine::DateTime now, bool skipWait);
    void Rush(Engine::TimeSpan span); // it begins so much earlier

    void Next();                                            // a fight is won
    void ChangeLevel(int by, const HuntSettings& settings); // begins anew there, with somebody else

    void AddKills(int uid, int kills);
    int UniqueKills() const; // how many different ones were found

    std::string ToString() const; // for the log
};

// The level of somebody who has never hunted, by how well all people fight together.
int CalculateLevelFromVanilla();

enum class HuntStateType
{
    None, // the server's time isn't known yet
    Waiting,
    Active,
    Over
};

// How the hunt stands at a moment.
struct HuntState
{
    HuntStateType Type = HuntStateType::None;
    Engine::TimeSpan TimeRemaining, TimeTotal; // until it begins or ends
    const HuntData* Data = nullptr;            // null: there are no hunts yet
    const HuntSettings* Settings = nullptr;

    static HuntState Create(HuntData& data, const HuntSettings& settings, Engine::DateTime now, bool isTimeSure);

    std::string ToString() const; // for the log

    // The present one. Whoever leads the hunt keeps it up to date.
    static HuntState Current;
};

}
template<>
inline constexpr std::string_view ThornwakeIsland::Data::EnumNames<ThornwakeIsland::Logic::HuntStateType> = "None Waiting Active Over";
