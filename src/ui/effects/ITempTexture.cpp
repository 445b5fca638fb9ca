#include "ui/effects/ITempTexture.h"

#include "engine/core/Pool.h"
#include "engine/core/tweens/Tweens.h"
#include "engine/draw/Camera.h"
#include "engine/draw/RawImage.h"
#include "engine/draw/driver/Material.h"
#include "engine/draw/driver/RenderTexture.h"

namespace ThornwakeIsland
{

using namespace Engine;

ITempTexture::ITempTexture(const char* shader, Filter filter)
    : material(Material::Make(shader)), image(Object->Add<RawImage>()), camera(Object->Add<Camera>()),
      texture(std::make_unique<RenderTexture>(1, 1, filter))
{
    camera.Target = texture.get();
    image.Material = material.get();
    image.CatchesInput = false;
}

ITempTexture::~ITempTexture() = default;

void ITempTexture::Snapshot(Node& target)
{
    Vec2 size = target.Size();
    Object->SetPivot(target.Pivot());
    Object->SetSize(size);
    Object->SetWorldPosition(target.WorldPosition());

    int width = int(size.X), height = int(size.Y);
    if (texture->Width() != width || texture->Height() != height)
        texture = std::make_unique<RenderTexture>(width, height, texture->Sampling);
    image.Picture = texture.get();

    Vec2 center = target.LocalRect().Center();
    camera.Place = {center.X, center.Y, 0};
    camera.HalfHeight = size.Y / 2;
    camera.Target = texture.get();
    camera.Subject = &target;
    camera.Render();
    camera.Subject = nullptr;
}

void ITempTexture::Remove()
{
    Tweens::Kill(Object); // a dial may still be moving it
    texture->Release();
    Pool::Named("views").Return(Object);
}

}
