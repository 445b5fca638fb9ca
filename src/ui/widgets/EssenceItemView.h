#pragma once

#include "content/records/Modifier.h"
#include "content/records/people/Bird.h"
#include "ui/views/ContainerView.h"

#include <array>

namespace Engine
{
class Image;
class Label;
struct Sprite;
}

namespace ThornwakeIsland
{

// A card with essence. The rivets at its corners tell how rare it is.
class EssenceItemView : public ContainerView<Data::ItemModifier>
{
public:
    static constexpr int Rarities = 3;

    Engine::Image* cornerTR = nullptr;                                  // the large one
    std::array<Engine::Image*, 3> otherCorners{};                       // the small ones
    std::array<Engine::Sprite*, Rarities> cornersBig{}, cornersSmall{}; // by rarity
    Engine::Label* amountText = nullptr;

    void SetRarity(Data::RarityType rarity);
    void Refresh() override;
};

}
