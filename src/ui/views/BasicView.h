#pragma once

#include "engine/core/Node.h"

namespace ThornwakeIsland
{

// Base of everything that shows a part of the game. Whoever takes a view into use calls Init, and then Refresh whenever what it
// shows has changed. Views from a pool keep their fields: Clear comes before one goes back.
class BasicView : public Engine::Component
{
public:
    virtual void Init() {}
    virtual void Refresh() {}
    virtual void Clear() {}

    // Refresh, with seconds before and after it: for queues in which something else is to be seen first.
    virtual Engine::Routine RefreshDelay(float preDelay, float postDelay);
};

}
