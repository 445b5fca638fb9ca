#pragma once

#include "engine/core/Node.h"

namespace ThornwakeIsland
{

class PeopleView;

// When the player does nothing for a while, the person on top of the stack reminds them that cards can be dragged, and
// that work begins only when everybody has some. They say so three times, and then no more until something happens.
class IdleHands : public Engine::Component
{
public:
    PeopleView* people = nullptr; // set by the scene

    void OnCreate() override;
    void OnFrame() override;

private:
    void Listen(); // something happens again

    float silence = 0; // seconds
    int spoken = 0;    // since something happened
};

}
