#pragma once

#include "island/map/ExploreView.h"
#include "rules/hunt/HuntData.h"

namespace Engine
{
class Label;
}

namespace ThornwakeIsland
{

// The marker of the hunt on the map: which householder is at home, or when the next one will be.
class HuntItemView : public ExploreView
{
public:
    // Set by the template.
    Engine::Sprite* fight = nullptr; // the stamp, while the householder is there
    Engine::Image* enemyImage = nullptr;
    Engine::Node *leftFlame = nullptr, *rightFlame = nullptr; // on either side of them
    Engine::Label* timerText = nullptr;
    Engine::Node* timerIcon = nullptr;

    void SetState(const Logic::HuntState& state);

    Engine::Node* GetTagParent() const override { return Object; }
    void Refresh() override;
    void OnEnable() override;
    void OnDisable() override;
    void OnPointerDown(Engine::PointerEvent& event) override; // only while the server's time is known
    void OnPointerClick(Engine::PointerEvent& event) override;
};

}
