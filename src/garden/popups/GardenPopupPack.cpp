#include "garden/popups/GardenPopupPack.h"

#include "engine/core/Random.h"
#include "engine/draw/Image.h"

#include <algorithm>
#include <iterator>

namespace ThornwakeIsland::Gardens
{

using namespace Engine;

GardenPopupPack* GardenPopupPack::Init()
{
    hasReward = false;
    sprites = {spriteWoodpecker, spriteRooster, spriteKiwi, spritePigeon};
    spritesCorner = {spriteEpic, spriteRare, spriteRare, spriteRare};
    spritesCorner.resize(10, spriteCommon);
    return this;
}

// Shows another picture than before.
static void Change(Image& image, const std::vector<Sprite*>& pool)
{
    std::vector<Sprite*> others;
    std::ranges::copy_if(pool, std::back_inserter(others), [&](const Sprite* each) { return each != image.Picture; });
    if (!others.empty()) image.Picture = Random::Shared().OneOf(others);
}

void GardenPopupPack::OnEnable()
{
    if (!hasReward) Run(shuffling, Shuffle());
}

Routine GardenPopupPack::Shuffle()
{
    constexpr int Frames = 3;
    for (;;)
    {
        for (int frame = 0; frame < Frames; ++frame) co_await NextFrame();
        for (Image* image : images)
        {
            Change(*image, sprites);
            image->SetNativeSize();
        }
        for (Image* corner : corners) Change(*corner, spritesCorner);
    }
}

void GardenPopupPack::SetReward()
{
    hasReward = true;
    shuffling.Stop();
}

void GardenPopupPack::Destroy()
{
    hasReward = false;
    shuffling.Stop();
    Poolable::Destroy();
}

}
