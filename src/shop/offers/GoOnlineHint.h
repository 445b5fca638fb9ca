#pragma once

#include "engine/core/Node.h"
#include "engine/core/tweens/Tween.h"

namespace ThornwakeIsland
{

// "Go online", in place of what needs a network. It pulses as long as it is seen.
class GoOnlineHint : public Engine::Component
{
public:
    void OnEnable() override;
    void OnDisable() override { pulse.Kill(); }

private:
    Engine::Tween pulse;
};

}
