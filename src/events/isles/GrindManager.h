#pragma once

#include "engine/core/Node.h"

namespace ThornwakeIsland
{

// Tells the story that opens the tangle, once most of the swamp is known.
class GrindManager : public Engine::Component
{
public:
    void OnCreate() override;

private:
    Engine::Routine WatchSwamp();

    Engine::RoutineHandle watching;
};

}
