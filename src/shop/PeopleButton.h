#pragma once

#include "engine/core/Node.h"

namespace ThornwakeIsland
{

// The button to the people for hire. What is won elsewhere flies there.
class PeopleButton : public Engine::Component
{
public:
    static inline Engine::Ref<PeopleButton> instance;

    Engine::Node* AnimationTarget = nullptr;

    void OnCreate() override { instance = this; }
    void OnClick();
};

}
