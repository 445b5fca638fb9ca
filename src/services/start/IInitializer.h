#pragma once

#include "engine/core/Node.h"

namespace ThornwakeIsland
{

// Starts one of the services outside, before the game begins. ServicesInitializer runs those on its node and below it.
class IInitializer : public Engine::Component
{
public:
    // What the step is called in the event that tells how long each took. Whoever reads those events knows these words, so they
    // stay as they are, whatever the class is called.
    virtual const char* Name() const = 0;
    virtual int Priority() const = 0;      // lower ones come first
    virtual Engine::Routine Process() = 0; // ends when the service is there, or is known not to be
};

}
