#pragma once

#include "engine/core/Node.h"

#include <string_view>

namespace Engine
{
class Label;
}

namespace ThornwakeIsland
{

// The bubble in which the tutorial speaks. From the pool "views".
class TutorialMessageItem : public Engine::Component
{
public:
    Engine::Label* text = nullptr;

    void SetText(std::string_view words);
    void Remove(); // back to its pool
};

}
