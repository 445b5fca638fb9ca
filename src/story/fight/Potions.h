#pragma once

namespace ThornwakeIsland::Data
{
class Build;
class Forage;
}

// The potions that heal in a fight. They stand among the spots to gather at, and are sold where people build: these dials lie above
// the stories, and set here who answers for them.
namespace ThornwakeIsland::Potions
{

inline bool (*CanHeal)() = [] { return false; }; // the island has come so far
inline int (*Count)() = [] { return 0; };
inline Data::Forage* (*Current)() = []() -> Data::Forage* { return nullptr; }; // the one that is taken next
inline Data::Build* (*ForSale)() = []() -> Data::Build* { return nullptr; };   // the building that makes one

}
