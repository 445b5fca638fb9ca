#pragma once

#include "content/records/Modifier.h"
#include "engine/core/Node.h"

namespace Engine
{
class Image;
class Label;
}

namespace ThornwakeIsland
{

// A row of what was made while nobody played: the workshop, how much of its product found room, and how full the store is now.
class LaborGainItem : public Engine::Component
{
public:
    Engine::Image *workshop = nullptr, *product = nullptr;
    Engine::Label *name = nullptr, *amount = nullptr, *full = nullptr;
    Engine::Node* bar = nullptr;

    void Show(const Data::ItemModifier& made, float delay); // the bar fills after so many seconds
};

}
