#pragma once

#include "content/records/RecordClasses.h"

namespace ThornwakeIsland::Data
{

class Amount;
class Assignment;
class Base;
class CookBookVersion;
class GardenData;
class LiveEvent;
class Recipe;
class Settings;
class Story;
class Tutorial;
class Want;
class World;

// How far an achievement is. A plain value.
struct AchievementInfo
{
    Text Id;
    float Counter = 0;
    bool RewardClaimed = false;

    friend bool operator==(const AchievementInfo&, const AchievementInfo&) = default;
};

// The player's game. What is named legacy is read from older games and moved to its new place.
class GameData : public Engine::Record
{
public:
    static constexpr Engine::RecordClass Class = ClassOf("GameData");

    GameData();

    GardenData* _LegacyGardenData = nullptr;
    Table<Text, Recipe*> Recipes; // legacy
    List<Assignment*> Assignments = List<Assignment*>::Empty();
    Data::CookBookVersion* CookBookVersion; // the content this game was last installed with
    Table<Text, Base*> Objects = Table<Text, Base*>::Empty();
    Table<Text, List<Base*>> Groups = Table<Text, List<Base*>>::Empty();
    Table<Text, List<Want*>> Triggers = Table<Text, List<Want*>>::Empty(); // legacy
    Table<Text, Story*> Stories = Table<Text, Story*>::Empty();
    Table<Text, Base*> Selected = Table<Text, Base*>::Empty();          // by group
    Table<Want*, List<Text>> Wants = Table<Want*, List<Text>>::Empty(); // legacy
    Table<Text, Amount*> WantAmounts = Table<Text, Amount*>::Empty();   // what is left of each want; used-up ones have no entry
    List<AchievementInfo> Achievements;
    Data::Tutorial* Tutorial;
    Data::World* World;
    Text UID = "";
    Data::Settings* Settings;
    Table<Text, LiveEvent*> LiveEvents = Table<Text, LiveEvent*>::Empty();
    Table<Text, Text> Garden = Table<Text, Text>::Empty(); // saves of the garden puzzles
};

}
