#pragma once

#include "engine/core/Node.h"

namespace Engine
{
class CanvasGroup;
}

namespace ThornwakeIsland
{

// The button to the people for hire. What is won elsewhere flies there. Hidden until the tutorial is that far.
class PeopleButton : public Engine::Component
{
public:
    static inline Engine::Ref<PeopleButton> instance;

    Engine::CanvasGroup* canvasGroup = nullptr;
    Engine::Node* AnimationTarget = nullptr;

    void OnCreate() override { instance = this; }
    void OnStart() override;
    void UpdateTutorial();
    void OnClick();
};

}
