#pragma once

#include "shop/ShopItemView.h"

#include <limits>

namespace Engine
{
class Button;
class Image;
class Label;
}

namespace ThornwakeIsland
{

// Sells a fifth of a resource's store, or what there is room for. The price follows the stock.
class ResourceShopItemView : public ShopTile
{
public:
    // Set by the template.
    Engine::Image *ground = nullptr, *icon = nullptr;
    Engine::Label *titleText = nullptr, *resourceText = nullptr, *priceText = nullptr;
    Engine::Label* fullText = nullptr;   // in the bar, in place of gain and price
    Engine::Image* storeImage = nullptr; // how full the store is
    Engine::Node* bestValue = nullptr;
    Engine::Button* button = nullptr;

    void OnBuyClick();

    void Refresh() override;
    void Clear() override;
    void OnFrame() override;

private:
    const Data::Item* Supply() const;
    void ShowEffect();
    bool TakesTap();

    float cachedCurrentResource = std::numeric_limits<float>::lowest(), cachedStore = 0; // the price depends on both
    SingleTaps purchases{0.4};
};

}
