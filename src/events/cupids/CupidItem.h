#pragma once

#include "engine/core/Node.h"

namespace Engine
{
class Button;
class Image;
class Particles;
class SoundSource;
}

namespace ThornwakeIsland
{

class CupidView;
class ImageAnimate;

// A winged thing that crosses the camp, until it is gone or tapped. From the pool "views".
class CupidItem : public Engine::Component
{
public:
    Engine::Image* icon = nullptr;
    ImageAnimate* wings = nullptr;
    Engine::Particles *trail = nullptr, *explosion = nullptr;
    Engine::SoundSource* audioFlapping = nullptr;
    Engine::Button* button = nullptr;

    void Init(CupidView& view, Engine::Vec2 start, Engine::Vec2 end, float seconds); // in the view
    void OnClick();
    void Destroy();

private:
    CupidView* view = nullptr;
};

}
