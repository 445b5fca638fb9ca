#pragma once

#include "engine/core/Node.h"

namespace Engine
{
class Button;
class Image;
class Label;
}

namespace ThornwakeIsland
{

// The page on which the tutorial explains something at leisure. From the pool "views".
class TutorialPage : public Engine::Component
{
public:
    // Set by the template.
    Engine::Node* imageHolder = nullptr;
    Engine::Image* image = nullptr;
    Engine::Label* text = nullptr;
    Engine::Button* closeButton = nullptr;
};

}
