#pragma once

#include "ui/views/BasicView.h"

namespace Engine
{
class Image;
struct Sprite;
}

namespace ThornwakeIsland
{

// A plain picture.
class ImageView : public BasicView
{
public:
    Engine::Image* image = nullptr; // set by the template
    bool useNativeSize = true;      // off: the size stays as it is
    bool doubleSize = false;

    Engine::Sprite* Sprite() const;
    void SetSprite(Engine::Sprite* sprite);

    void Init() override { SetSprite(nullptr); }
    void Refresh() override;
};

}
