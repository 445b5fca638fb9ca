#pragma once

#include "engine/core/Node.h"

namespace Engine
{
class TextField;
}

namespace ThornwakeIsland
{

// For developers: sends the first person of the stack to a place, to be told this story there, or to finish its work at once.
class StoryTester : public Engine::Component
{
public:
    Engine::TextField *storyInputField = nullptr, *locationInputField = nullptr; // ids; set by the scene

    void OnClick();
};

}
