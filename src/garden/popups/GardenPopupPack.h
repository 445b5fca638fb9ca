#pragma once

#include "garden/board/pool/Poolable.h"

#include <vector>

namespace Engine
{
class Image;
struct Sprite;
}

namespace ThornwakeIsland::Gardens
{

// A pack of cards before it is opened: birds and rarities are shuffled as long as it can be seen.
class GardenPopupPack : public Poolable
{
public:
    // Set by the scene, one of each for every card.
    std::vector<Engine::Image*> images, corners;

    Engine::Sprite *spriteEpic = nullptr, *spriteRare = nullptr, *spriteCommon = nullptr;
    Engine::Sprite *spriteWoodpecker = nullptr, *spriteRooster = nullptr, *spriteKiwi = nullptr, *spritePigeon = nullptr;

    GardenPopupPack* Init();
    void SetReward(); // the cards that are shown stay
    void Destroy() override;

    void OnEnable() override;

private:
    Engine::Routine Shuffle();

    std::vector<Engine::Sprite*> sprites, spritesCorner; // what is drawn from; what is in it more than once comes more often
    Engine::RoutineHandle shuffling;
    bool hasReward = false;
};

}
