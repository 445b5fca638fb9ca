#include "garden/popups/GardenPopupReward.h"

#include "engine/core/tweens/Tweens.h"
#include "engine/layout/LayoutElement.h"
#include "garden/GameGarden.h"
#include "garden/board/effects/GardenGenieItem.h"
#include "garden/board/pool/Pooler.h"
#include "garden/hud/GardenHeader.h"

#include <utility>

namespace ThornwakeIsland::Gardens
{

using namespace Engine;

void GardenPopupReward::Init(GameGarden& controller, Node* card)
{
    garden = &controller;
    go = card;
    layoutElement->Preferred = go ? go->Size() : Vec2{-1, -1};
    if (!go) return;
    go->SetActive(true);
    go->SetParent(Object);
    go->SetAnchors({0.5f, 0.5f}, {0.5f, 0.5f});
    go->SetPosition({0, 0});
    go->SetScale({0, 0});
    Tweens::Scale(go, {1, 1}, Lands).SetEase(Ease::OutBack).SetDelay(Landed - Lands);
}

void GardenPopupReward::Animate(std::function<void()> whenGone)
{
    if (go)
        Run(Fly(std::move(whenGone)));
    else
        whenGone();
}

Routine GardenPopupReward::Fly(std::function<void()> whenGone)
{
    if (auto* genie = Pooler::Spawn<GardenGenieItem>("GardenGenieItem", garden->Object))
        genie->Init(*garden, *go, garden->header->rewardGenieTarget);
    go->SetActive(false);
    co_await Wait(1);
    whenGone();
}

void GardenPopupReward::Destroy()
{
    StopRoutines();
    if (go)
    {
        Tweens::Kill(go);
        go->SetScale({1, 1});
        garden->DestroyRewardView(std::exchange(go, nullptr));
    }
    garden = nullptr;
    Poolable::Destroy();
}

}
