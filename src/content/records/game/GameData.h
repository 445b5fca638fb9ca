#pragma once

#include "content/records/RecordClasses.h"

#include <string_view>
#include <vector>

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

// The player's game: all objects by their ids, and whatever else is saved. Collection leads to the one that is played; any other
// can be made and asked in the same way. What is called legacy is only read: an update of the content moves it to where it belongs.
class GameData : public Engine::Record
{
public:
    static constexpr Engine::RecordClass Class = ClassOf("GameData");

    GameData();

    // --- Objects. What isn't there is null

    // Puts an object under its id and into its group. An id that is taken already is an error.
    void AddObject(Base* object);

    // Takes an object out of the game and of its group, and forgets that it was chosen. The record
    // itself stays, for those who still use it.
    void RemoveObject(Base* object);

    Base* GetObject(std::string_view id) const { return id.empty() ? nullptr : Objects.Get(id); }
    Base* GetObject(const Engine::Name& id) const { return Objects.Get(id); }
    template<class T> T* GetObject(std::string_view id) const { return As<T>(GetObject(id)); } // null also when it is no T

    // --- Groups: all objects that were made from one kind of content element, such as "explore" or "person"

    // The live list, or null. Not to be walked while objects are added or removed.
    List<Base*>* GetGroup(std::string_view id) { return Groups.Find(id); }
    const List<Base*>* GetGroup(std::string_view id) const { return Groups.Find(id); }

    // Those members that are a T, as a list of the caller's own.
    template<class T> std::vector<T*> GetGroup(std::string_view id) const
    {
        std::vector<T*> members;
        if (const List<Base*>* group = GetGroup(id))
            for (Base* object : *group)
                if (T* member = As<T>(object)) members.push_back(member);
        return members;
    }

    // What the player last chose in a group. Null takes the choice back.
    template<class T> T* GetSelected(std::string_view groupId) const { return As<T>(Selected.Get(groupId)); }
    void SetSelected(std::string_view groupId, Base* object);

    // --- What is saved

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
