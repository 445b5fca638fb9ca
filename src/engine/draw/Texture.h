#pragma once
#include "engine/core/Ref.h"
#include <cstdint>
#include <memory>
#include <span>
#include <string>
#include <vector>

namespace Engine
{

enum class Filter : uint8_t
{
    Pixels, // sharp picture pixels at every scale
    Point,  // the nearest one
    Smooth
};

// A picture that the graphics driver can draw from. Rows count from the bottom.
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
    mutable uint32_t driverName = 0;    // what the driver calls it
    mutable uint32_t driverContext = 0; // and the context for which that holds
};

// One whose pixels the program writes, piece by piece: letters, a picture from the web. It keeps them, and comes back by
// itself after the device has lost its textures.
class PixelTexture : public Texture
{
public:
    enum class Format : uint8_t
    {
        Color, // four bytes a pixel: red, green, blue, alpha, not multiplied
        Single // one byte, read as the red of a shader
    };

    PixelTexture(int width, int height, Format format);

    // A PNG or JPEG in memory; null when it is none or larger than 4096 pixels.
    static std::unique_ptr<PixelTexture> Read(std::span<const uint8_t> file);

    // Rows of `width` pixels, the lowest first.
    void Write(int x, int y, int width, int height, const uint8_t* pixels);

private:
    friend class GlDrawer;
    std::vector<uint8_t> pixels;
    Format format;
    mutable int changedFrom = 0, changedTo = 0; // rows that the driver doesn't have yet
};

}
