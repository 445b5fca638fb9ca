#pragma once

#include "garden/board/pool/Poolable.h"

namespace Engine
{
class Image;
class Particles;
struct Sprite;
}

namespace ThornwakeIsland::Gardens
{

struct IBlinkable;

// One piece of a harvest on its way to the goals. It is thrown down, and drawn to its target more and more.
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

    Engine::Vec2 place, target, speed;
    float stepTime = 1;                // about how long the rest of the way would take
    float delay = 0;                   // until it starts; once it has arrived, until its trail is gone
    IBlinkable* blinkTarget = nullptr; // as long as its node is the same and shown
    Engine::Ref<Engine::Node> blinkNode;
    uint32_t blinkHidden = 0;
    bool ended = false;
};

}
