#pragma once

#include "engine/core/Node.h"

namespace ThornwakeIsland
{

class PersonView;

enum class PersonAnimationType
{
    Add,    // somebody comes back to the stack of people
    Remove, // somebody leaves for a place
    Garden,
    None
};

// One card on its way between the stack of people and a place.
struct PersonAnimation
{
    PersonView* view = nullptr;
    Engine::Ref<Engine::Node> destination;
    PersonAnimationType type = PersonAnimationType::None;
    Engine::RoutineHandle flight;
    int order = 0; // how many others were on their way when it set out
};

}
