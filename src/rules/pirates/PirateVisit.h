#pragma once

#include "engine/core/values/DateTime.h"
#include "rules/pirates/PirateRecords.h"

#include <span>

namespace ThornwakeIsland
{

enum class PirateStateType
{
    Init,    // nobody has looked yet
    None,    // the server's time isn't known yet
    Waiting, // they are away; or here, and have nothing more to play
    Active   // they are here
};

// The visit that holds a moment, or the one before it.
struct PirateVisit
{
    Engine::DateTime Start, End;
    Engine::DateTime Return; // when they come again

    PirateVisit() = default;
    PirateVisit(const PirateVisitSettings& settings, Engine::DateTime now);

    bool IsOpen(Engine::DateTime now) const { return Start < now && now < End; }

    std::string ToString(Engine::DateTime now) const; // for the log
};

// A cycle is what they play with the island: three challenges in an order of chance, then the captain. It lasts until they are
// announced for another time, however often they come before.
namespace PirateCycle
{

bool IsOver(const PirateData& data, const PirateVisitSettings& settings, Engine::DateTime now);

// Begins another one with those of the challenges that there is something to tell of.
void Begin(PirateData& data, const PirateSettings& settings);

// What the captain has on her mind, before anything is played.
bool IsRewardDue(const PirateData& data);  // they owe something for the last visit
bool IsFailureDue(const PirateData& data); // the last visit ended too early

ChallengeType Current(const PirateData& data);

// A challenge was won. Answers whether it was the last one.
bool Advance(PirateData& data);

}

}
