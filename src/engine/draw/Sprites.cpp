#include "engine/draw/Sprites.h"

namespace Engine
{

Sprite* Sprites::Placeholder()
{
    static Sprite placeholder{.Name = "placeholder", .Uv = {0, 0, 1, 1}, .Size = {16, 16}, .Pivot = {8, 8}};
    return &placeholder;
}

}
