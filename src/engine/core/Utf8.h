#pragma once

#include <cstdint>
#include <optional>
#include <string_view>

namespace Engine
{

// The letter at a place of a text in UTF-8; moves on to the next one. None where the bytes are no letter.
constexpr std::optional<char32_t> NextLetter(std::string_view text, size_t& at)
{
    constexpr char32_t Least[] = {0, 0x80, 0x800, 0x10000}; // the least letter that takes so many more bytes
    const auto first = uint8_t(text[at++]);
    if (first < 0x80) return first;
    if (first < 0xc0 || first > 0xf4) return {};
    const int more = first < 0xe0 ? 1 : first < 0xf0 ? 2 : 3;
    char32_t letter = first & (0x3f >> more);
    for (int left = more; left > 0; --left)
    {
        if (at == text.size() || (text[at] & 0xc0) != 0x80) return {};
        letter = letter << 6 | (text[at++] & 0x3f);
    }
    const bool isHalf = letter >= 0xd800 && letter < 0xe000; // half of a pair, as only UTF-16 has them
    if (letter < Least[more] || letter > 0x10ffff || isHalf) return {};
    return letter;
}

}
