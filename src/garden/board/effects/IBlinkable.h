#pragma once

namespace Engine
{
class Node;
}

namespace ThornwakeIsland::Gardens
{

// Something that is glad about whatever flies to it.
struct IBlinkable
{
    virtual ~IBlinkable() = default;
    virtual Engine::Node* BlinkTarget() = 0; // where to fly
    virtual void Blink() = 0;                // it has arrived
};

}
