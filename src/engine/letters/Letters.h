#pragma once

#include "engine/core/Maths.h"
#include "engine/draw/pictures/Texture.h"
#include "engine/letters/Face.h"

#include <memory>
#include <string>
#include <unordered_map>
#include <vector>

namespace Engine
{

// All letters of one face, ready to be drawn. Those of the game's own texts come from pages that the build made; others are
// drawn when they are first needed, a few in each frame.
class Letters
{
public:
    explicit Letters(const std::string& face);

    const Face Shapes;

    struct Letter
    {
        const Texture* Page = nullptr; // null: a blank
        Rect Uv;
        Rect Area; // in ems, from where the letter stands
    };
    const Letter* Find(uint32_t glyph); // null: it comes in one of the next frames

private:
    bool Draw(uint32_t glyph, Letter& letter);

    std::unordered_map<uint32_t, Letter> letters;
    std::vector<std::unique_ptr<PixelTexture>> own; // pages for letters that the build didn't know
    int x = 0, y = 0, shelf = 0;                    // the free room on the last of them
};

}
