#pragma once

#include "garden/board/pool/Poolable.h"

#include <string_view>

namespace Engine
{
class Image;
class LayoutElement;
}

namespace ThornwakeIsland::Gardens
{

// A picture on a note, in its own size or in half of it, and with a well behind it if wanted.
class GardenPopupImage : public Poolable
{
public:
    Engine::Image* image = nullptr;
    Engine::Image* background = nullptr;
    Engine::LayoutElement* layoutElement = nullptr;

    void Init(std::string_view name, bool hasBackground, bool isHalf);
};

}
