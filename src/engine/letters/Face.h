#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <string>
#include <vector>

namespace Engine
{

// A font file: which letters it has, how they stand side by side and what they look like. Measures are ems.
class Face
{
public:
    // Letters are drawn once for every size: as the distance of each pixel from the letter's edge. An em has so many
    // pixels then, and the distances reach so many pixels outwards and inwards.
    static constexpr int Em = 40, Reach = 6;

    explicit Face(const std::string& file);
    ~Face();
    bool IsOpen() const;

    uint32_t Find(char32_t letter) const; // the number of its glyph, 0: the font lacks it

    struct Place
    {
        uint32_t Glyph;
        uint32_t Letter; // which of the given ones it stands for
        float X, Y;      // off its place in the line
        float Advance;   // to the next one, kerning included
    };
    void Set(std::span<const char32_t> letters, std::vector<Place>& places) const; // adds to places

    struct Picture
    {
        int Width = 0, Height = 0;      // 0 for a blank
        int Left = 0, Top = 0;          // of the upper left corner, from where the letter stands; up is positive
        std::vector<uint8_t> Distances; // 128 is the edge, more is inside; the highest row first
    };
    Picture Draw(uint32_t glyph) const;

private:
    struct Handles;
    std::unique_ptr<Handles> handles;
};

}
