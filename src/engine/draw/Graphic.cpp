#include "engine/draw/Graphic.h"

namespace Engine
{

const Mesh& Graphic::Form(Vec2 size)
{
    if (IsStale() || stale || !(size == builtSize) || !(Color == builtColor))
    {
        stale = false;
        builtSize = size;
        builtColor = Color;
        mesh.Clear();
        Build(mesh);
    }
    return mesh;
}

}
