#include "engine/draw/RawImage.h"

namespace Engine
{

bool RawImage::IsStale()
{
    if (Picture == builtPicture && UvRect == builtUv && Columns == builtColumns && Rows == builtRows) return false;
    builtPicture = Picture;
    builtUv = UvRect;
    builtColumns = Columns;
    builtRows = Rows;
    return true;
}

void RawImage::Build(Mesh& mesh)
{
    mesh.Use(Picture);
    Rect r = Object->LocalRect();
    uint32_t color = Packed(Color);
    int columns = std::max(Columns, 1), rows = std::max(Rows, 1);
    for (int y = 0; y <= rows; ++y)
        for (int x = 0; x <= columns; ++x)
        {
            float right = float(x) / float(columns), up = float(y) / float(rows);
            uint32_t corner = mesh.Add(
                {{r.X + right * r.Width, r.Y + up * r.Height}, {UvRect.X + right * UvRect.Width, UvRect.Y + up * UvRect.Height}, color});
            if (x == 0 || y == 0) continue;
            uint32_t below = corner - uint32_t(columns) - 1;
            mesh.Triangle(below - 1, below, corner);
            mesh.Triangle(below - 1, corner, corner - 1);
        }
}

}
