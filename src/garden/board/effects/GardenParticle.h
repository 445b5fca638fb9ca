#pragma once

#include "garden/board/pool/Poolable.h"
#include "ui/motion/IconFlight.h"

namespace Engine
{
class Image;
class Particles;
struct Sprite;
}

namespace ThornwakeIsland::Gardens
{

struct IBlinkable;

// One piece of a harvest on its way to the goals.
class GardenParticle : public Poolable
{
public:
    Engine::Image* image = nullptr;
    Engine::Particles* particles = nullptr; // its trail; may be absent

    // Places are in the world, the speed is in units a second.
    void Init(Engine::Sprite* icon, Engine::Vec2 source, Engine::Vec2 target, Engine::Vec2 speed, float delay, IBlinkable* blinkTarget);
    void Destroy() override;

    void OnLateFrame() override;

private:
    void Arrive();

    IconFlight flight;
    IBlinkable* blinkTarget = nullptr; // as long as its node is the same and shown
    Engine::Ref<Engine::Node> blinkNode;
    uint32_t blinkHidden = 0;
};

}
