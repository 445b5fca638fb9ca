#pragma once

#include "engine/core/Node.h"

namespace ThornwakeIsland
{

// A hint above something in the camp that would like to be tapped. It pops up for a few seconds every now and then. Where there are
// several above one thing, they take turns.
class Bubble : public Engine::Component
{
public:
    // Set by the scene.
    Engine::Node* face = nullptr; // what is seen. The bubble itself stays, and is tapped also while it rests
    float pause = 5;              // seconds before it pops up

    void OnEnable() override;
    void OnDisable() override;
    void OnFrame() override;

private:
    bool HasTurn() const;
    void Pop();
    void Pass();
};

}
