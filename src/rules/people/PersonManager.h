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

// In the order they came. Whoever shows them removes them.
std::vector<ChangeTransition> GetChangeTransitions(const Data::Person* person, bool remove);

// Forgets them all. Happens by itself when a game goes.
void Unload();

// Puts one person in the place of another: at work, in the crews of mechs, and with hat and tool if these are allowed. The
// one who goes is locked. A mech only hands its crew and its parts over.
void Upgrade(Data::Person* from, Data::Person* to);

}
