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
    // Set by the template.
    Engine::Label* text = nullptr;
    Engine::Node *downwards = nullptr, *upwards = nullptr; // its two points

    void SetText(std::string_view words);
    void Point(bool down, float aside); // to what it speaks of: that lies below or above, so far from the bubble's middle
    void PointNowhere();                // the hand stands beside it and does so
    void Remove();                      // back to its pool
};

}
