#pragma once

#include "engine/core/Maths.h"

namespace Engine
{
class Node;
}

namespace ThornwakeIsland
{

// The way of an icon through the air: after a delay it is thrown aside, and drawn to its target more and more.
class IconFlight
{
public:
    enum Event
    {
        Nothing,
        Started, // from now on it is to be seen
        Landed,
        Over // a while later, when nothing trails behind it any more
    };

    // Places are in the world, the velocity is in units a second.
    void Begin(Engine::Node& icon, Engine::Vec2 source, Engine::Vec2 target, Engine::Vec2 velocity, float delay);

    // To be called in each frame. `share`: how much of the time for the rest of the way is left after it.
    Event Step(Engine::Node& icon, float share);

private:
    Engine::Vec2 place, target, speed;
    float stepTime = 1; // about how long the rest of the way would take
    float delay = 0;    // until it starts; once it has landed, until it is over
    bool hasLanded = false;
};

}
