#pragma once

#include "game/CardDrag.h"
#include "game/GameSaving.h"
#include "ui/game/Game.h"

namespace ThornwakeIsland::Data
{
template<class T> struct GroupChange;
}

namespace ThornwakeIsland
{

// Leads the game that is played: brings managers and views up and down with each game, waits for the clock, runs the second's step,
// saves, and turns dragged cards into work.
class GameController : public Game
{
public:
    void Save() override;
    void Begin() override;

    static constexpr Engine::Turn FrameTurn = Engine::Turn::First;
    void OnCreate() override;
    void OnFrame() override;
    void OnLateFrame() override { drag.LateStep(); }
    void OnPause(bool isPaused) override;
    void OnDestroy() override;

protected:
    void SaveSoon() override { saving.Schedule(); }
    bool IsBeingSaved() const override { return saving.IsSaving(); }
    bool GoOnWith(std::string bytes) override;
    void StartAgain(Engine::Action<bool> then) override;
    bool IsAnybodyFree() const override;

private:
    Engine::Routine BeginMusic();
    void Load();
    void Unload();
    void StandStill();
    void Leave();
    Engine::Routine EmptyTheCloud(Engine::Action<bool> then);
    Engine::Routine ReloadScene();

    // The clock: the game is ready when it has been set.
    void WatchNetwork(bool on);
    void HandleInternetReachability();
    Engine::Routine WaitForServerTime();
    void ContinueGame();

    // The second's step.
    Engine::Routine UpdateSeconds();
    bool CheckIsReady() const;
    void Tick();

    // What follows when rules have changed something.
    void ListenToRules();
    static void RefreshPrices(); // on all dials, which tell what there is enough for
    void OnWorkDone();
    Engine::Routine RefreshPeople();

    // Work that waits begins when the last free person has been sent off.
    static bool ArePeopleAssigned();
    void OnPeopleGroupChange(const Data::GroupChange<Data::Person>& change);
    void OnPeopleCleared();

    void ShowNewsOfTopCard();
    void OnNavigation(Engine::Node* view);
    bool MeansToLeave();

    GameSaving saving;
    CardDrag drag;
    bool isPaused = false;
    bool isTimeAwayPaid = false;    // the player has what was made while they were away; no second counts before
    bool arePeopleAssigned = false; // since the last tick
    double leavesUntil = 0;         // a second Escape ends the game
    bool wasCovered = false;        // by a window or an open dial, in the last frame
    Engine::RoutineHandle serverTimeEnforcer, updateSeconds;
};

}
