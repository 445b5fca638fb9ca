#pragma once

#include "ui/views/BasicView.h"

namespace Engine
{
class Image;
struct Sprite;
}

namespace ThornwakeIsland
{

// A plain picture on the map, as large as it was drawn.
class MapImageView : public BasicView
{
public:
    Engine::Image* image = nullptr; // set by the scene

    Engine::Sprite* Sprite() const { return sprite; }
    void SetSprite(Engine::Sprite* value);

    void Refresh() override;

private:
    Engine::Sprite* sprite = nullptr;
};

}
