#pragma once

#include <string>

namespace Engine
{
class Animator;
}

namespace ThornwakeIsland
{
namespace Data
{
class Labor;
class Mech;
}

class Stats;

// The rows of a workshop, a bird cage or a mech's crew, which are the same on its card and in the handle.

// How the places for workers are shown.
struct SlotStyle
{
    bool UseTime = false;       // how long they still produce; the time and the name by turns
    bool Interactable = true;   // a tap on somebody sends them home
    std::string OverrideText{}; // in place of names
};
void ShowSlots(Stats& slots, Data::Labor* place, int count, const SlotStyle& style);

// The mech whose crew gathers at "labor_mech_2" is "mech_2". Null when that isn't there, or the place is none of these.
Data::Mech* MechOf(const Data::Labor* place);

// Those who have gathered become the mech's crew, and it can be sent out; or they get out again.
void EnterMech(const Data::Labor* place);
void ExitMech(const Data::Labor* place);

// For a workshop: what it produces in an hour, who works there, and an animation while somebody does.
void ShowWork(Data::Labor* place, Stats& production, Stats& slots, Engine::Animator& animator);

}
