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
namespace Data
{
class Person;
}

class CharacterTile;

// A person who is paid in essence. As long as there is too little of it, the button leads to where essence is won.
class EssenceShopItemView : public ShopTile
{
public:
    // Set by the template.
    CharacterTile* tile = nullptr;
    Engine::Button* button = nullptr;
    Engine::Label* priceText = nullptr;
    Engine::Image* essenceImage = nullptr; // how much of the price is there
    Engine::Label* essenceText = nullptr;

    bool CanBuy() const { return canBuy; }

    void OnBuyClick();

    void Refresh() override;
    void Clear() override;

protected:
    void HandleCostGain(Logic::CostGain* bought) override;

private:
    Data::Person* Person() const;

    bool canBuy = false;
};

}
