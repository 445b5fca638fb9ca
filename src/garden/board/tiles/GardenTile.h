#pragma once

#include "engine/input/Handlers.h"
#include "garden/board/pool/Poolable.h"
#include "rules/garden/GardenState.h"

#include <vector>

namespace Engine
{
class Image;
class Particles;
struct Sprite;
}

namespace ThornwakeIsland
{
class ImageAnimate;
}

namespace ThornwakeIsland::Gardens
{

class GardenBug;
class GardenController;
class GardenTileBar;
class GardenTileIcon;

// One place of the bed, and what it is at the moment. A step to another state is made at once; until its pictures have been
// played the tile is busy, and only then it pays. A tap takes what can be taken.
class GardenTile : public Poolable, public Engine::ClickHandler
{
public:
    Engine::Image* icon = nullptr;       // what is there, or what falls on it
    Engine::Image* iconBack = nullptr;   // what is coming, as it grows behind that
    Engine::Image* iconBefore = nullptr; // what was there before, until the new has grown
    ImageAnimate* iconAnimate = nullptr;
    Engine::Particles* glow = nullptr;
    Engine::Image* aim = nullptr;  // a light on the ground
    Engine::Node* marks = nullptr; // bar and hints lie above all pictures

    const GardenState* state = nullptr;
    int stateRepeats = 0;        // how often it has come back to its state
    int stateRepeatsTarget = -1; // how often it has to, when the level says so

    GardenTile* Init(GardenController& garden, const GardenState& state);
    void ResetBoard(const GardenState& state, int repeats = 0, int repeatsTarget = -1); // pays nothing

    // What such an addition does here, with the rules for all tiles and without; null when it can't fall here, or does nothing.
    const GardenStateTransition* GetTransition(GardenAdditionType addition) const;
    const GardenStateTransition* GetInherentTransition(GardenAdditionType addition) const;

    void TransitionToState(const GardenStateTransition& transition);
    void SetCustomAutoTransition(const GardenStateTransition* transition) { customAutoTransition = transition; } // once it has settled

    bool InTransition() const { return inTransition; }
    std::vector<GardenStateReward> Owed() const; // harvested, but still on its way
    const GardenState& Kept() const;             // what a saved game finds here: also weather that is due, or still in the air
    void EndWeather() { inTheAir = nullptr; }

    void SetIsAimedAt(bool on) const; // by the piece above it
    void SetHasAlert(bool on);        // vermin would come
    void Celebrate(float delay);      // one of several at once
    void Destroy() override;

    void OnPointerClick(Engine::PointerEvent& pointer) override;

private:
    void Settle(const std::vector<GardenStateReward>* rewards);
    void Pay(const std::vector<GardenStateReward>& rewards);
    void PayOne(const GardenStateReward& reward);
    void Fly(GardenProduceType produce, GardenProduceType target);
    Engine::Sprite* Back() const;
    void ShowState();
    void PlayIdle();
    void Grow(const GardenState& before, const GardenStateTransition& transition);
    void EndGrowth();
    void ShowGlow();
    void GoOn();
    void TakeSoon(const GardenStateTransition& transition);
    Engine::Routine TransitionToStateDelay(const GardenStateTransition* transition);
    Engine::Routine Feast(float delay);
    void UpdateIcons();
    void ClearIcons();
    void UpdateBar();

    GardenController* garden = nullptr;
    std::vector<GardenTileIcon*> icons;
    GardenTileBar* bar = nullptr;
    GardenBug* alert = nullptr;
    const std::vector<GardenStateReward>* owed = nullptr;
    const GardenStateTransition* customAutoTransition = nullptr;
    const GardenState* inTheAir = nullptr; // weather that was tapped here
    Engine::RoutineHandle waiting;         // for its next step by itself
    bool inTransition = false;
};

}
