#pragma once

#include "engine/core/Node.h"

namespace ThornwakeIsland
{

// A message in a bottle, which drifts in from the right. When the player has read it, all workshops
// make twice as much for four hours; the next bottle comes eight hours after that.
class RewardBottle : public Engine::Component
{
public:
    Engine::Node* bottle = nullptr; // with its bubble; set by the scene

    void OnClick();
    void PlayVideo();
    void Begin();

    void OnEnable() override;

private:
    static constexpr float shownX = -36, hiddenX = 40; // from the right edge of the screen

    Engine::Routine Watch();
    void OnAdLoaded();
    void UpdateState();
    void SetReady(bool isReady);
    void SetActive(bool isActive);

    bool ready = false;  // offered
    bool active = false; // workshops make twice as much
    Engine::RoutineHandle watching;
};

}
