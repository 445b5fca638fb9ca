#pragma once

#include "engine/core/Ref.h"

#include <cstdint>
#include <vector>

namespace Engine
{

struct Bitmap;

enum class Filter : uint8_t
{
    Pixels, // sharp picture pixels at every scale
    Point,  // the nearest one
    Smooth,
    Letters // it holds distances instead of colours: 0.5 is the edge of a letter
};

// A picture that the graphics driver can draw from.
class Texture : public Trackable
{
public:
    ~Texture() override;

    int Width() const { return width; }
    int Height() const { return height; }

    Filter Sampling = Filter::Pixels;
    bool Repeats = false; // beyond its edges

protected:
    Texture(int width, int height) : width(width), height(height) {}

    int width, height;

private:
    friend class GlDrawer;
    friend class PixelTexture;
    mutable uint32_t driverName = 0;    // what the driver calls it
    mutable uint32_t driverFrame = 0;   // and the way to draw into it
    mutable uint32_t driverContext = 0; // the context for which that holds
    mutable bool isStale = false;       // the driver doesn't have the latest pixels
    mutable bool wasDrawn = false;      // since somebody last asked
};

// One whose pixels the program writes, piece by piece: letters, a picture from the web. It keeps them, and comes back by
// itself after the device has lost its textures.
class PixelTexture : public Texture
{
public:
    enum class Format : uint8_t
    {
        Color, // four bytes a pixel, as in a Bitmap
        Single // one byte, which shaders read as red
    };

    PixelTexture(int width, int height, Format format);
    explicit PixelTexture(Bitmap bitmap);

    // Rows of `columns` pixels, the lowest first; x and y count from the lower left corner.
    void Write(int x, int y, int columns, int rows, const uint8_t* from);

private:
    friend class GlDrawer;
    int PixelSize() const { return format == Format::Color ? 4 : 1; }

    std::vector<uint8_t> pixels;
    Format format;
    mutable int changedFrom = 0, changedTo = 0; // rows that the driver doesn't have yet
};

}
