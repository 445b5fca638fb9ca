#pragma once

#include "engine/core/Node.h"

namespace ThornwakeIsland
{

class PeopleView;

// Whoever lies on top of the people stack speaks up when the player does nothing: work begins only when nobody is left
// without some, and cards can be dragged. That is said after a while of silence, and not for ever.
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
