#pragma once

#include "garden/board/pool/Poolable.h"

namespace Engine
{
class CanvasGroup;
class Image;
class Label;
}

namespace ThornwakeIsland::Gardens
{

// How often a tile has had what it needs. In summer it counts what it got, in winter what is still missing.
class GardenTileBar : public Poolable
{
public:
    Engine::Image* bar = nullptr; // its right anchor tells how full it is
    Engine::Label* text = nullptr;
    Engine::CanvasGroup* canvasGroup = nullptr;

    GardenTileBar* Show(bool countsDown);
    GardenTileBar* SetData(int value, int required);
    void Remove(); // fades, then goes back to its pool
    void Destroy() override;

private:
    bool countsDown = false;
};

}
