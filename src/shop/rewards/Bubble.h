#pragma once

#include "engine/core/Node.h"

namespace ThornwakeIsland
{

// A hint above something in the camp that would like to be tapped. It pops up for a few seconds every now and then, and never two
// at a time: they take turns.
class Bubble : public Engine::Component
{
public:
    void OnEnable() override;
    void OnDisable() override;
    void OnFrame() override;

private:
    void Pop();
    void Pass();
};

}
