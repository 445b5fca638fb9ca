#pragma once

#include "engine/draw/Image.h"
#include "ui/views/BasicView.h"

namespace ThornwakeIsland
{

// An icon in its own size, alone or on the ground that its template gives it.
class IconView : public BasicView
{
public:
    Engine::Image* image = nullptr; // set by the template

    Engine::Sprite* Sprite() const { return image->Override; }
    void SetSprite(Engine::Sprite* sprite)
    {
        image->Override = sprite;
        image->SetEnabled(sprite); // without one there would be a white box
        image->SetNativeSize();
    }
};

}
