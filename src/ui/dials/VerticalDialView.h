#pragma once

#include "engine/sound/Sound.h"
#include "ui/dials/BasicDialView.h"

namespace Engine
{
class Canvas;
}

namespace ThornwakeIsland
{

// A dial that covers the screen: buildings and the map. Each has its own movements.
template<class M, class V> class VerticalDialView : public BasicDialView<M, V>
{
    using Dial = BasicDialView<M, V>;

public:
    Engine::Canvas *canvas = nullptr, *handleCanvas = nullptr; // set by the scene

protected:
    // The sound comes with the call, before the routine runs.
    Engine::Routine OpenDialAnimation() override
    {
        Engine::Sound::Play("dial_open_vertical");
        return Dial::OpenDialAnimation();
    }
    Engine::Routine CloseDialAnimation() override
    {
        Engine::Sound::Play("dial_close_vertical");
        return Dial::CloseDialAnimation();
    }
};

}
