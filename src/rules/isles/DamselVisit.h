#pragma once

#include "engine/core/values/DateTime.h"

namespace ThornwakeIsland::Logic
{

// Where the player stands with the damsel's tower. It is kept in the game.
struct DamselData
{
    double startTime = 0; // of this visit, in seconds since 1970; 0 before the first one
    int currentStage = 0; // of the tower: 1 is the bare site, 8 has all parts but the last
    bool isInitiated = true;
    bool isTeased = false; // something lies in the west, under a sheet
    bool isShownCastle = false;
    bool isStarted = false;
    bool isShownQuarries = false;
    bool isCompleted = false;
    bool isRewarded = false;
    bool seenOutro = true; // of this visit

    template<class Io> void Fields(Io& field)
    {
        field("startTime", startTime);
        field("currentStage", currentStage);
        field("isInitiated", isInitiated);
        field("isTeased", isTeased);
        field("isShownCastle", isShownCastle);
        field("isStarted", isStarted);
        field("isShownQuarries", isShownQuarries);
        field("isCompleted", isCompleted);
        field("isRewarded", isRewarded);
        field("seenOutro", seenOutro);
    }
};

// How long a visit is open, and after what time the next one begins, in seconds. They can be set from outside; what isn't above
// 0 counts as not set.
struct DamselSettings
{
    struct Times
    {
        double _delay = 604800, _duration = 432000;

        template<class Io> void Fields(Io& field)
        {
            field("_delay", _delay);
            field("_duration", _duration);
        }
    };
    Times Visit;

    template<class Io> void Fields(Io& field) { field("Visit", Visit); }

    Engine::TimeSpan Delay() const { return Seconds(Visit._delay, Times()._delay); }
    Engine::TimeSpan Duration() const { return Seconds(Visit._duration, Times()._duration); }

private:
    static Engine::TimeSpan Seconds(double value, double otherwise) { return Engine::TimeSpan::FromSeconds(value > 0 ? value : otherwise); }
};

enum class DamselStateType
{
    Init,
    None, // the server's time isn't known yet
    Waiting,
    Teased,
    Active,
    Reset, // the next visit begins
    Finished
};

Engine::DateTime StartOf(const DamselData& data);
void BeginVisit(DamselData& data, Engine::DateTime now);
DamselStateType CalculateState(const DamselData& data, const DamselSettings& settings, Engine::DateTime now, bool isTimeSure);

}
