#include "engine/draw/Camera.h"

#include "engine/draw/Screen.h"
#include "engine/draw/driver/Drawing.h"
#include "engine/draw/driver/RenderTexture.h"

namespace Engine
{

// In order of creation.
static std::vector<Camera*>& All()
{
    static auto& all = *new std::vector<Camera*>;
    return all;
}

Camera::Camera()
{
    All().push_back(this);
}

Camera::~Camera()
{
    std::erase(All(), this);
}

Camera* Camera::Main()
{
    for (Camera* camera : All())
        if (!camera->Target) return camera;
    return nullptr;
}

void Camera::Render()
{
    if (Target) Drawing::Current().Render(*this);
}

static Vec2 PixelSizeOf(const Camera& camera)
{
    return camera.Target ? Vec2{float(camera.Target->Width()), float(camera.Target->Height())} : Screen::PixelSize();
}

Transform Camera::View(const Camera* camera)
{
    Vec2 design = Screen::DesignSize();
    if (!camera) return {{2 / design.X, 0}, {0, 2 / design.Y}, {}};

    Vec2 pixels = PixelSizeOf(*camera);
    float half = camera->HalfHeight;
    if (camera->FieldOfView > 0 && camera->Place.Z != 0)
        half = camera->Place.Z * std::tan(camera->FieldOfView * std::numbers::pi_v<float> / 360);
    if (half <= 0) return {{0, 0}, {0, 0}, {}};

    Vec2 place{camera->Place.X, camera->Place.Y}, eye = camera->Object->ToWorld(place);
    Vec2 right = camera->Object->ToWorld(place + Vec2{1, 0}) - eye;
    float angle = std::atan2(right.Y, right.X) * 180 / std::numbers::pi_v<float>;
    Transform stretch{{pixels.Y / pixels.X / half, 0}, {0, 1 / half}, {}};
    Transform turn{Turned({1, 0}, -angle), Turned({0, 1}, -angle), Turned({-eye.X, -eye.Y}, -angle)};
    return stretch * turn;
}

Vec2 Camera::ScreenToWorld(Vec2 pixels) const
{
    Transform view = View(this);
    Vec2 size = PixelSizeOf(*this);
    return view.Area() == 0 ? Vec2{} : view.Inverse()({pixels.X / size.X * 2 - 1, pixels.Y / size.Y * 2 - 1});
}

Vec2 Camera::WorldToScreen(Vec2 world) const
{
    return WorldToViewport(world) * PixelSizeOf(*this);
}

Vec2 Camera::WorldToViewport(Vec2 world) const
{
    Vec2 at = View(this)(world);
    return {(at.X + 1) / 2, (at.Y + 1) / 2};
}

bool Camera::ScreenToLocal(const Node& space, Vec2 pixels, Vec2& point) const
{
    if (View(this).Area() == 0) return false;
    point = space.ToLocal(ScreenToWorld(pixels));
    return true;
}

}
