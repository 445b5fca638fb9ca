#pragma once

#include "garden/board/pool/Poolable.h"

namespace Engine
{
class Image;
struct Sprite;
}

namespace ThornwakeIsland::Gardens
{

// A hand that shows how it is done, again and again: it takes hold somewhere and lets go somewhere else.
class GardenHand : public Poolable
{
public:
    Engine::Image* icon = nullptr;
    Engine::Sprite* handDown = nullptr;

    GardenHand* Init();
    void Animate(Engine::Node& from, Engine::Node& to); // a tap, when both are the same
    void Destroy() override;

private:
    Engine::Routine Point(Engine::Ref<Engine::Node> from, Engine::Ref<Engine::Node> to);
    void Press(bool down);

    Engine::RoutineHandle pointing;
};

}
