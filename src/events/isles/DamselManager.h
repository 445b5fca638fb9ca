#pragma once

#include "engine/core/Event.h"
#include "engine/core/Node.h"
#include "rules/isles/DamselVisit.h"

namespace ThornwakeIsland::Data
{
class Explore;
}

namespace ThornwakeIsland
{

class DamselIsleView;
class StoryBook;

// The damsel's isle. It is hinted at when half of the waterfall is known, and open from the day on which the valley is found:
// for some days a tower can be built, then everything closes, and after a week it begins anew. It ends for good when the tower is
// finished and one of its two tenants has moved to the camp.
//
//     hidden → teased → started: active → waiting → reset → active …   → finished
class DamselManager : public Engine::Component
{
public:
    static inline Engine::Ref<DamselManager> instance;
    static inline Engine::Event<Logic::DamselStateType> onStateChange; // also every second, as long as it runs

    Engine::Node* map = nullptr; // the isle is put there
    void (*buildIsle)(Engine::Node&) = nullptr;

    const Logic::DamselData& Data() const { return data; }
    const Logic::DamselSettings& Settings() const { return settings; }
    Logic::DamselStateType GetCurrentState() const { return state; }
    bool IsTeased() const { return isLoaded && data.isTeased; }
    bool IsCompleted() const { return isLoaded && data.isCompleted; }
    DamselIsleView* IsleView() const { return isle.Get(); } // null until there is something to be seen

    void CastleWasShown();

    void Load();
    void Unload();
    void Save();
    void OnCreate() override;

private:
    Engine::Routine WaitForGameLoad();
    Engine::Routine TickEverySecond();
    Engine::Routine ShowNews();
    void Tick();
    void Enter(Logic::DamselStateType before);
    void ResetData();
    void UpdateSettings(bool force);
    void SpawnIsles();
    void CloseAll();
    void ShowQuarry();
    void CheckEnd(int stage);
    void CheckRewards();
    bool CheckInterupt(const StoryBook& book) const;

    Logic::DamselData data;
    Logic::DamselSettings settings; // of this visit; newer ones hold from the next on
    Logic::DamselStateType state = Logic::DamselStateType::Init;
    Engine::Ref<DamselIsleView> isle;
    Engine::RoutineHandle starting, ticking;
    bool isLoaded = false;
    bool hasToldOffline = false; // in this visit: the network may come and go
};

}
