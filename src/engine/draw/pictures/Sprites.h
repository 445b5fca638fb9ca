#pragma once

#include "engine/core/Maths.h"

#include <string>
#include <string_view>
#include <vector>

namespace Engine
{

class Texture;

// One picture of an atlas page.
struct Sprite
{
    std::string Name;
    Texture* Page = nullptr;
    Rect Uv;                                        // its place in the page, 0..1
    Vec2 Size;                                      // in its own pixels, which are design pixels
    Vec2 Pivot;                                     // in its own pixels, from the lower left corner
    float Left = 0, Bottom = 0, Right = 0, Top = 0; // the border that slicing keeps

    // What lies between the borders looks the same all along the width, or the height, or is of one colour: then it can be
    // drawn in one piece, however large, where slicing would repeat it.
    bool IsPlainAcross = false, IsPlainDown = false, IsPlainInside = false;
};

// The pictures that the build packed into atlas pages. They live as long as the program. The table assets/pictures/sprites.txt
// lists each page and then its pictures; the first part of a name is the folder, the second the name by which the game
// asks:
//
//   page sprites_0.png 1024 1024
//   people/head_adam 2 2 64 104 19 32 0 0 0 0     x y (from the page's upper left corner) width height,
//                                                 pivot x y (from the picture's lower left corner),
//                                                 border left bottom right top, and for sliced ones 1 or 0: plain
//                                                 across, down, inside
//
// A page has at most 256 colours, and each picture's edge is repeated once around it.
class Sprites
{
public:
    static Sprite* Get(std::string_view name); // null when there is none; each missing name is logged once

    static Sprite* Placeholder(); // what stands for a missing picture: nobody takes it for one of the game's

    // Those whose source stands in that folder or file, "people" for example, in the order of their names.
    static std::vector<Sprite*> Folder(std::string_view path);
};

}
