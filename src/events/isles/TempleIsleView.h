#pragma once

#include "events/isles/GlowPiece.h"

#include <array>

namespace Engine
{
class Animator;
}

namespace ThornwakeIsland
{

class TempleRewardButton;

// The temple's isle on the map. Water and umbrellas hide it until its story begins; then heaps of lost things are carried off, one
// with each stage. Later the player pays for that, and the heaps grow back every day.
class TempleIsleView : public Engine::Component
{
public:
    static constexpr int Stages = 5;

    Engine::Image* templeWaterCover = nullptr;
    GlowPiece* overgrown = nullptr;
    std::array<GlowPiece*, Stages> templeChunks{};
    std::array<TempleRewardButton*, 3> rewardButtons{};
    Engine::Node* hand = nullptr;   // taps where something can be paid
    Engine::Node* target = nullptr; // the heap that is next: gems fly from there

    void Init(int stage, bool isInitialized);
    void SetStage(int stage, bool isInitialized);
    void AnimateStart();           // up to the stage that was set
    void ResetEndgame(bool isNow); // the heaps are back
    void ActivateProduction(int mask);
    void ShowHand(bool on);
    bool MarkedForNew() const { return markedForNew; }

    void OnEnable() override;

private:
    Engine::Routine Uncover();
    Engine::Routine Clear(int stage);
    Engine::Routine Tap();

    int currentStage = -1, nextStage = -1;
    bool markedForNew = false, showHand = false;
    Engine::RoutineHandle tapping;
};

}
