#pragma once

#include "engine/core/Node.h"

namespace Engine
{
class Image;
class Label;
}

namespace ThornwakeIsland
{

struct MissingItem;

// One thing that a price lacks: what, and how much of it.
class MissingItemView : public Engine::Component
{
public:
    Engine::Image* image = nullptr;
    Engine::Label* text = nullptr;

    void Show(const MissingItem& missingItem);
};

}
