#pragma once

#include "engine/core/Node.h"

#include <string_view>

namespace Engine
{
class Label;
}

namespace ThornwakeIsland
{

// What a product of the store costs, on its button: its price there; or, where nothing is sold for money, "Yours for" and a stamp
// with the number of stamps.
class PriceLabel : public Engine::Component
{
public:
    // Set by the template.
    Engine::Label* words = nullptr;
    Engine::Node* stamp = nullptr;
    Engine::Label* number = nullptr; // on the stamp

    int Stamps = 0; // what it takes, as it was last shown

    void Show(std::string_view sku);
    bool IsInReach() const; // the player has as many stamps
};

}
