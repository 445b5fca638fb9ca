#pragma once

#include "rules/garden/CardInfo.h"
#include "ui/views/BasicView.h"

#include <array>
#include <span>
#include <vector>

namespace Engine
{
class Image;
class Label;
struct Sprite;
}

namespace ThornwakeIsland
{

// The row of cards that came out of a pack.
class CardPackAnimation : public BasicView
{
public:
    // Set by the scene, one of each for every card.
    std::vector<Engine::Image*> images, corners;
    std::vector<Engine::Label*> names;

    std::array<Engine::Sprite*, 3> rarities{}; // the corners
    Engine::Sprite *spriteWoodpecker = nullptr, *spriteRooster = nullptr, *spriteKiwi = nullptr, *spritePigeon = nullptr,
                   *spriteEssence = nullptr;

    void SetReward(std::span<const Logic::CardInfo> cards);

private:
    Engine::Sprite* FaceOf(const Logic::CardInfo& card) const;
};

}
