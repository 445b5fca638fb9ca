#pragma once

#include "shop/ShopItemView.h"

namespace Engine
{
class Button;
class Image;
class Label;
}

namespace ThornwakeIsland
{

class PriceLabel;

// A parcel of gems.
class GemShopItemView : public ShopTile
{
public:
    // Set by the template.
    Engine::Image *ground = nullptr, *icon = nullptr;
    Engine::Label *titleText = nullptr, *resourceText = nullptr;
    Engine::Node* bestValue = nullptr;
    Engine::Button* button = nullptr;
    PriceLabel* priceText = nullptr;

    void SetMarked(bool on); // the largest one that the player can have now
    bool IsInReach() const;

    void OnBuyClick();

    void Refresh() override;
    void Clear() override;

protected:
    void HandleCostGain(Logic::CostGain*) override;
};

}
