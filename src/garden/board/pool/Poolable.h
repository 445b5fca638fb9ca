#pragma once

#include "engine/core/Node.h"

#include <string>

namespace ThornwakeIsland::Gardens
{

// Whatever comes and goes while a garden is played: tiles, pieces, icons, sparks. It is taken from a Pooler, and its
// fields keep what they held: in Destroy, derived classes reset what belonged to the last use, and then call this one.
class Poolable : public Engine::Component
{
public:
    std::string poolKey;   // of the pool that it came from
    bool isPooled = false; // it waits there

    virtual void Destroy(); // back to its pool; a second time does nothing
};

}
