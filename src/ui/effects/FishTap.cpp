#include "ui/effects/FishTap.h"

#include "engine/core/Pool.h"
#include "engine/core/Random.h"
#include "engine/sound/Sound.h"

namespace ThornwakeIsland
{

using namespace Engine;

void FishTap::OnPointerClick(PointerEvent& pointer)
{
    Sound::Play("fish_tap");
    Run(SpawnFish(pointer.In(*Object)));
}

Routine FishTap::SpawnFish(Vec2 place)
{
    Ref<Node> fish = Pool::Named("views").Spawn("Fish", Object);
    if (!fish) co_return;
    fish->SetLocalPosition(place);
    fish->SetScale({Random::Shared().Value() > 0.5f ? -1.0f : 1.0f, 1});
    co_await Wait(1);
    if (fish) Pool::Named("views").Return(fish.Get());
}

}
