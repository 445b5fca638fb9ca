#include "engine/draw/Graphic.h"

#include "engine/core/Node.h"

namespace Engine
{

const Mesh& Graphic::Form(Vec2 size)
{
    Vec2 pivot = Object->Pivot();
    if (IsStale() || stale || !(size == builtSize) || !(pivot == builtPivot) || !(Color == builtColor) || !(Shade == builtShade))
    {
        stale = false;
        builtSize = size;
        builtPivot = pivot;
        builtColor = Color;
        builtShade = Shade;
        mesh.Clear();
        Build(mesh);
        if (!(Shade == Rgba{})) mesh.Multiply(Shade);
    }
    return mesh;
}

}
