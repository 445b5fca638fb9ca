#include "garden/popups/GardenPopupTileIcon.h"

#include "engine/draw/pictures/Sprites.h"
#include "rules/garden/Growth.h"
#include "ui/motion/ImageAnimate.h"

namespace ThornwakeIsland::Gardens
{

using namespace Engine;

void GardenPopupTileIcon::Init(const Growth& garden, const GardenChain& chain)
{
    constexpr size_t Rest = 15; // frames in which a stage is looked at
    constexpr int Fps = 30;
    std::vector<Sprite*> behind, before;
    auto rest = [&](Sprite* stage)
    {
        behind.resize(behind.size() + Rest, stage);
        before.resize(behind.size(), Sprites::Get("garden_wait"));
    };
    if (const GardenState* earth = garden.GetState(chain.sourceState)) rest(earth->sprite);
    const GardenStateTransition* step = &chain.sourceTransition;
    for (const GardenState* stage : chain.Stages())
    {
        before.insert(before.end(), step->animation.begin(), step->animation.end());
        behind.resize(before.size(), stage->sprite);
        rest(stage->sprite);
        step = stage->GetNextTransition();
    }
    ground->Init(std::move(behind));
    iconAnimate->Init(std::move(before));
    for (ImageAnimate* layer : {ground, iconAnimate}) layer->Play(ImageAnimate::FORWARD, ImageAnimate::LOOP, {}, 1, 2, Fps);
}

void GardenPopupTileIcon::Destroy()
{
    ground->Destroy();
    iconAnimate->Destroy();
    Poolable::Destroy();
}

}
