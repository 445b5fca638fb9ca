#pragma once

#include "engine/core/Node.h"
#include "ui/motion/IconFlight.h"

namespace Engine
{
class Image;
struct Sprite;
}

namespace ThornwakeIsland
{

// One icon in the air. From the pool "views".
class IconParticle : public Engine::Component
{
public:
    Engine::Image* image = nullptr;
    Engine::Image* back = nullptr; // a ground behind icons that would be hard to see without one

    // Throws an icon on a layer. It is hidden until the delay is over. Places are in the world, speeds in units a second.
    static void Spawn(Engine::Node& layer, Engine::Sprite& icon, Engine::Vec2 source, Engine::Vec2 target, Engine::Vec2 velocity,
                      float delay, bool useBack);

    void OnLateFrame() override;

private:
    void Init(Engine::Sprite& icon, Engine::Vec2 source, Engine::Vec2 target, Engine::Vec2 velocity, float delay);
    void Show(bool visible);

    IconFlight flight;
};

}
