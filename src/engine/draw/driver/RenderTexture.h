#pragma once

#include "engine/draw/pictures/Texture.h"

#include <algorithm>

namespace Engine
{

// A texture that cameras and painters draw into.
class RenderTexture : public Texture
{
public:
    RenderTexture(int width, int height, Filter filter = Filter::Point) : Texture(std::max(width, 1), std::max(height, 1))
    {
        Sampling = filter;
    }

    // False before the first drawing and after the device lost it, as when a phone comes back from the background: draw
    // it again then.
    bool IsCreated() const;
    void Release(); // gives its memory back; the next drawing creates it again

private:
    friend class GlDrawer;
    friend class Drawing;
    uint32_t createdIn = 0; // GlDrawer::Paintings() at that time; 0: never
};

}
