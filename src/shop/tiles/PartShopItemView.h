#pragma once

#include "shop/ShopItemView.h"

namespace Engine
{
class Image;
class Label;
}

namespace ThornwakeIsland
{

// A part that is for sale, and how many one gets. The shop itself sells parts where they are missing.
class PartShopItemView : public ShopTile
{
public:
    // Set by the template.
    Engine::Label* priceText = nullptr;
    Engine::Image* icon = nullptr;

    void Refresh() override;
};

}
