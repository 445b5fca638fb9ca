#include "engine/draw/pictures/Texture.h"

#include "engine/draw/driver/GlDrawer.h"
#include "engine/draw/pictures/Bitmap.h"

#include <algorithm>

namespace Engine
{

Texture::~Texture()
{
    GlDrawer::Forget(*this);
}

PixelTexture::PixelTexture(int width, int height, Format format) : Texture(width, height), format(format)
{
    pixels.resize(size_t(width) * size_t(height) * size_t(PixelSize()));
}

PixelTexture::PixelTexture(Bitmap bitmap) : Texture(bitmap.Width, bitmap.Height), pixels(std::move(bitmap.Bytes)), format(Format::Color) {}

void PixelTexture::Write(int x, int y, int columns, int rows, const uint8_t* from)
{
    size_t row = size_t(columns) * size_t(PixelSize());
    for (int i = 0; i < rows; ++i)
        std::copy_n(from + row * size_t(i), row, pixels.data() + (size_t(y + i) * size_t(width) + size_t(x)) * size_t(PixelSize()));
    changedFrom = isStale ? std::min(changedFrom, y) : y;
    changedTo = isStale ? std::max(changedTo, y + rows) : y + rows;
    isStale = true;
}

}
