#pragma once

#include "engine/core/Node.h"

namespace ThornwakeIsland
{

// A hint above something in the camp that would like to be tapped. It pops up for a few seconds every now and then. Where there are
// several above one thing, they take turns.
class Bubble : public Engine::Component
{
public:
    float pause = 5; // seconds before it pops up; set by the scene

    void OnEnable() override;
    void OnDisable() override;
    void OnFrame() override;

private:
    bool HasTurn() const;
    void Pop();
    void Pass();
};

}
