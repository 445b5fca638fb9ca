#include "ui/effects/SkewImage.h"

namespace ThornwakeIsland
{

using namespace Engine;

void SkewImage::Build(Mesh& mesh)
{
    Rect rect = Object->LocalRect();
    Vec2 min = rect.Min(), max = rect.Max();
    float x = SkewHorizontal * rect.Height / 2, y = SkewVertical * rect.Width / 2;
    uint32_t color = Packed(Color);
    mesh.Use(nullptr);
    uint32_t a = mesh.Add({{min.X + x, min.Y + y}, {}, color}), b = mesh.Add({{min.X - x, max.Y + y}, {}, color});
    uint32_t c = mesh.Add({{max.X - x, max.Y - y}, {}, color}), d = mesh.Add({{max.X + x, min.Y - y}, {}, color});
    mesh.Triangle(a, b, c);
    mesh.Triangle(a, c, d);
}

}
