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

// One thing that a price lacks: how much of it is there, and how much is short.
class MissingItemView : public Engine::Component
{
public:
    Engine::Image* image = nullptr;
    Engine::Label *name = nullptr, *text = nullptr;
    Engine::Node* bar = nullptr; // fills as far as the stock goes

    void Show(const MissingItem& missingItem, int price);
};

}
