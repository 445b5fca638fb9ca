#pragma once

#include "engine/core/Node.h"

namespace ThornwakeIsland
{
namespace Logic
{
class LiveEventTrigger;
}

// The fir in the camp: a tap on it tells about the elves.
class XmasButton : public Engine::Component
{
public:
    static inline Engine::Ref<XmasButton> instance;

    Engine::Node* AnimationTarget = nullptr; // socks fly there

    void ShowInfo();

    void OnCreate() override;

private:
    void SetLiveEvent(const Logic::LiveEventTrigger& event);
};

}
