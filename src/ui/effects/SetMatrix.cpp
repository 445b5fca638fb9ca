#include "ui/effects/SetMatrix.h"

#include "engine/draw/Camera.h"
#include "engine/draw/Image.h"

namespace ThornwakeIsland
{

using namespace Engine;

static constexpr float TangentOfView = 0.57735026f; // of half the angle of view: 30 degrees
static constexpr float Lean = 15;                   // degrees
static constexpr float Near = 0.3f, Far = 1000;

void SetMatrix::OnFrame()
{
    image->Material = perspective ? material.get() : nullptr;
    if (!perspective) return;

    Vec2 size = canvas->Size();
    float aspect = size.X / size.Y, away = cameraFront->HalfHeight / TangentOfView;
    Vec2 up = Turned({1, 0}, -Lean); // what was one unit of height: its height now, and how far it leans away
    Matrix matrix;
    auto column = [&, at = size_t(0)](float x, float y, float z, float w) mutable
    {
        float depth = ((Far + Near) * z + 2 * Far * Near * w) / (Near - Far);
        for (float value : {x / aspect / TangentOfView, y / TangentOfView, depth, -z}) matrix[at++] = value;
    };
    column(1, 0, 0, 0);
    column(0, up.X, up.Y, 0);
    column(0, up.Y, -up.X, 0);
    column(-cameraFront->Object->WorldPosition().X, 0, -away, 1);
    material->SetMatrix("_Matrix", matrix);
}

}
