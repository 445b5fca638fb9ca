#pragma once

#include "engine/core/Component.h"
#include "engine/core/Event.h"
#include "rules/hunt/HuntData.h"

#include <string_view>

namespace Engine
{
class Label;
}

namespace ThornwakeIsland::Data
{
class HuntExplore;
class Person;
}

namespace ThornwakeIsland
{

class StoryChoice;

// Leads the hunts, which are a census: a large householder is at home somewhere on the island, for a few hours. Three fights make
// a hunt, and each finished hunt leads to a level where they are stronger. Players who begin a hunt and don't finish it fall back.
class HuntManager : public Engine::Component
{
public:
    static inline Engine::Ref<HuntManager> instance;
    static inline Engine::Event<const Logic::HuntState&> onStateChange; // once a second, as long as there are hunts

    static const Logic::HuntState& GetState() { return Logic::HuntState::Current; }
    static Data::HuntExplore* GetCurrentHunt() { return instance ? instance->site : nullptr; } // the place of the present or next hunt

    // Set by the scene: says among the buildings what has to be explored before the book of the census lies there.
    Engine::Label* conditionText = nullptr;

    static void RushFull(); // the next hunt begins now
    static void RushHalf(); // it begins after half of the time that is left
    static void SetLevel(int level);
    static void AddMonsterKills(std::string_view id, int kills);

    // These people have won the present fight, and go on to the next one.
    void OnWin(const StoryRewardItem& reward, const std::vector<Data::Person*>& people);

    void OnCreate() override;
    void Load();
    void Unload();
    void Save();
    void Refresh();

private:
    void UpdateSettings();
    Engine::Routine Lead();
    Engine::Routine WaitForTheBook();
    void LoadData();

    void Tick();
    void EndHunt();
    void Close(bool isClosed); // closes the site while the server's time is unknown
    void ChangeState(Logic::HuntState state);

    void Rush(Engine::TimeSpan span);

    void Process(); // makes sure that the right householder is at home
    void Spawn();
    void Despawn();

    void OnStoryChoice(StoryChoice& choice);
    void Complete();

    Logic::HuntSettings settings;
    Logic::HuntData data;
    bool isLoaded = false; // there is data
    Data::HuntExplore* site = nullptr;
    Engine::RoutineHandle leading;
};

}
