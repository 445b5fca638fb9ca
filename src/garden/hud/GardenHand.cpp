#include "garden/hud/GardenHand.h"

#include "engine/core/tweens/Tweens.h"
#include "engine/draw/Image.h"

namespace ThornwakeIsland::Gardens
{

using namespace Engine;

GardenHand* GardenHand::Init()
{
    Press(false);
    return this;
}

void GardenHand::Animate(Node& from, Node& to)
{
    Tweens::Kill(Object);
    Run(pointing, Point(from, to));
}

// Both may move: the window can change its size.
Routine GardenHand::Point(Ref<Node> from, Ref<Node> to)
{
    while (from && to)
    {
        Press(false);
        Object->SetWorldPosition(from->WorldPosition());
        co_await Wait(0.3f);
        Press(true);
        co_await Wait(0.5f);
        if (to) co_await Ended(Tweens::MoveWorld(Object, to->WorldPosition(), 1));
        Press(false);
        co_await Wait(0.2f);
        if (from) co_await Ended(Tweens::MoveWorld(Object, from->WorldPosition(), 1));
    }
}

void GardenHand::Press(bool down)
{
    icon->Override = down ? handDown : nullptr;
    icon->SetNativeSize();
}

void GardenHand::Destroy()
{
    pointing.Stop();
    Tweens::Kill(Object);
    Poolable::Destroy();
}

}
