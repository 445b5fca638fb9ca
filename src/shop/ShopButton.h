#pragma once

#include "engine/core/Node.h"

namespace ThornwakeIsland
{

// Opens the shop at its gems.
class ShopButton : public Engine::Component
{
public:
    void OnClick();
};

}
