#pragma once

#include "rules/pirates/PirateRecords.h"

#include <array>

// The crew of the Fairly Terrible: who they are, where they are, and what they play.
namespace ThornwakeIsland::Pirates
{

inline constexpr const char* Place = "explore_pirates";
inline constexpr const char* OpenedBy = "explore_bay"; // they come when that has been found
inline constexpr const char* WashingLine = "build_flag_collection";

// Buildings that they have the parts for, and the part of each.
inline constexpr std::array Buildings = {"build_pirate_cannon", "build_pirate_mast", "build_pirate_figurehead"};
inline constexpr std::array Parts = {"part_pirate_cannon", "part_pirate_mast", "part_pirate_figurehead"};

inline constexpr std::array Crew = {"person_pirate_jack", "person_pirate_enid", "person_pirate_septimus"};
inline constexpr std::array Pets = {"person_pet_admiral", "person_pet_ballast", "person_pet_discretion"};
inline constexpr std::array Bets = {"template_pirate_bet_kettles", "template_pirate_bet_shirts", "template_pirate_bet_naps"};
inline constexpr std::array Grinds = {"template_pirate_grind_coin", "template_pirate_grind_scurvy", "template_pirate_grind_shark"};
inline constexpr const char* PetFight = "template_fight_pet";
inline constexpr const char* PirateFight = "template_fight_pirate";

bool CanTell(ChallengeType challenge); // the content has everything for it

// For a new visit. The tier is the challenge's place among the others: later ones are harder.
FightPartData MakeFight(int tier);
GrindPartData MakeGrind(int tier, int numberOfTries);
BetPartData MakeBet(int tier);

}
