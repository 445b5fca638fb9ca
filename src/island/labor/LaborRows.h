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

// For a workshop: what it produces in an hour, who works there, and an animation while somebody does.
void ShowWork(Data::Labor* place, Stats& production, Stats& slots, Engine::Animator& animator);

}
