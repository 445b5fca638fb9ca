#pragma once

namespace Engine
{
class Node;
}

namespace ThornwakeIsland::Gardens
{

// A place to which harvests fly, and which blinks when one arrives.
struct IBlinkable
{
    virtual ~IBlinkable() = default;
    virtual Engine::Node* BlinkTarget() = 0; // where to fly
    virtual void Blink() = 0;                // it has arrived
};

}
