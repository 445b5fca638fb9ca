#pragma once

#include "engine/core/Node.h"

#include <string>

namespace Engine
{
class Button;
class Image;
class Label;
struct Sprite;
}

namespace ThornwakeIsland
{

class PriceLabel;

// Takes an offer. It says what that costs now, what it cost before, and how much less that is.
class OfferBuyButtonView : public Engine::Component
{
public:
    // Set by the template.
    Engine::Button* button = nullptr;
    Engine::Image* ground = nullptr;
    Engine::Sprite *affordable = nullptr, *tooDear = nullptr;
    PriceLabel* price = nullptr;
    Engine::Node* before = nullptr; // crossed out
    Engine::Label* beforeText = nullptr;
    Engine::Node* badge = nullptr;
    Engine::Label* badgeText = nullptr;

    // Without a full price, and without a discount, nothing is said of them.
    void Show(const std::string& sku, const std::string& fullPriceSku = "", int discount = 0); // in percent
};

}
