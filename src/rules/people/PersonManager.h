#pragma once

#include "content/records/Amount.h"
#include "rules/helpers/PersonExtension.h"

#include <vector>

// Changes of people that their cards have still to show, and people who become somebody else.
namespace ThornwakeIsland::Logic::PersonManager
{

inline constexpr const char* ADAM = "person_adam";
inline constexpr const char* WEAK_ADAM = "person_weak_adam";

struct ChangeTransition
{
    ChangeTransitionType Type;
    Data::Change From;
    Data::Change To;
};

void AddPersonChangeTransition(const Data::Person* person, const Data::Change& from, const Data::Change& to, ChangeTransitionType type);

// The changes of somebody that weren't shown yet, the oldest first. Whoever shows them passes remove.
std::vector<ChangeTransition> GetChangeTransitions(const Data::Person* person, bool remove);

// Forgets all changes. It is called when another game is loaded.
void Unload();

// Puts one person in the place of another: at work, in the crews of mechs, and with hat and tool if these are allowed. The
// one who goes is locked. A mech only hands its crew and its parts over.
void Upgrade(Data::Person* from, Data::Person* to);

}
