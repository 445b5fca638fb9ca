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

// Leads the hunts, which are a census: somebody large is at home somewhere on the island, for a few hours. Three fights make a hunt, and
// each finished hunt leads to a level where they are stronger. Who begins one and doesn't finish falls back.
class HuntManager : public Engine::Component
{
public:
    static inline Engine::Ref<HuntManager> instance;
    static inline Engine::Event<const Logic::HuntState&> onStateChange; // once a second, as long as there are hunts

    static const Logic::HuntState& GetState() { return Logic::HuntState::Current; }
    static Data::HuntExplore* GetCurrentHunt() { return instance ? instance->site : nullptr; } // where somebody is at home or will be

    // Set by the scene: says among the buildings what has to be explored before the book of the census lies there.
    Engine::Label* conditionText = nullptr;

    static void RushFull(); // the next hunt begins now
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
    void Close(bool isClosed); // the site, while nobody knows what time it is
    void ChangeState(Logic::HuntState state);

    void Process(); // somebody has to be at home, and it has to be the right one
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
