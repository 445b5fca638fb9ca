#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <vector>

namespace Engine
{

// A picture in memory: four bytes a pixel (red, green, blue, alpha), colours multiplied by alpha, the lowest row first.
struct Bitmap
{
    int Width = 0, Height = 0;
    std::vector<uint8_t> Bytes;

    static constexpr int MostPixels = 4096; // on a side: no phone draws from a larger texture

    // A PNG or JPEG. Empty when it is damaged, too large or something else.
    static std::optional<Bitmap> Read(std::span<const uint8_t> file);

    // Checks of a colour that nothing else has: nobody takes it for a picture of the game.
    static Bitmap Placeholder(int width, int height);

    bool Save(const std::string& file) const; // as a PNG without alpha
};

}
