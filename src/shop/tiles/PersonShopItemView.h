#pragma once

#include "shop/ShopItemView.h"

namespace Engine
{
class Button;
class Label;
}

namespace ThornwakeIsland
{
namespace Data
{
class Person;
}

class CharacterTile;
class PriceLabel;

// A person for hire, for gems or as a product of the store.
class PersonShopItemView : public ShopTile
{
public:
    // Set by the template.
    CharacterTile* tile = nullptr;
    Engine::Button *resourceButton = nullptr, *moneyButton = nullptr; // one of them is seen
    Engine::Label* resourceText = nullptr;
    PriceLabel* moneyText = nullptr;

    Engine::Node* AnimationTarget() const; // the button that is seen
    Data::Person* Person() const;          // who would come; null when the content names no such person

    void OnBuyClick();

    void Refresh() override;
    void Clear() override;

protected:
    void HandleCostGain(Logic::CostGain* bought) override;
};

}
