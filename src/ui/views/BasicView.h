#pragma once

#include "engine/core/Node.h"

namespace ThornwakeIsland
{

// Base of everything that shows a part of the game. Those who use a view call Init first, and then Refresh
// whenever what it shows has changed. Views from a pool keep their fields, so call Clear before one goes back.
class BasicView : public Engine::Component
{
public:
    virtual void Init() {}
    virtual void Refresh() {}
    virtual void Clear() {}

    // Refresh, with seconds before and after it, for queues in which something else is to be seen first.
    virtual Engine::Routine RefreshDelay(float preDelay, float postDelay);
};

}
