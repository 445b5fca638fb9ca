#include "engine/draw/Graphic.h"

namespace Engine
{

const Mesh& Graphic::Form(Vec2 size)
{
    if (IsStale() || stale || !(size == builtSize) || !(Color == builtColor) || !(Shade == builtShade))
    {
        stale = false;
        builtSize = size;
        builtColor = Color;
        builtShade = Shade;
        mesh.Clear();
        Build(mesh);
        if (!(Shade == Rgba{})) mesh.Multiply(Shade);
    }
    return mesh;
}

}
