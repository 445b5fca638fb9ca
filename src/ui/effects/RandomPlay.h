#pragma once

#include "engine/core/Random.h"
#include "engine/draw/clips/Animator.h"

namespace ThornwakeIsland
{

// Lets creatures of one kind start out of step: the first time that the animator beside it comes to this state, it goes on from
// anywhere in it.
class RandomPlay : public Engine::Component
{
public:
    explicit RandomPlay(std::string state) : state(std::move(state)) {}

    void OnCreate() override { Object->Get<Engine::Animator>()->OnEnterState.Add(this, &RandomPlay::Enter); }

private:
    void Enter(const std::string& entered)
    {
        if (entered != state || std::exchange(trigger, true)) return;
        Object->Get<Engine::Animator>()->Restart(state, Engine::Random::Shared().Value());
    }

    std::string state;
    bool trigger = false;
};

}
