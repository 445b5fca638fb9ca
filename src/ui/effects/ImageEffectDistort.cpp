#include "ui/effects/ImageEffectDistort.h"

#include "engine/core/tweens/Tweens.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Screen.h"

namespace ThornwakeIsland
{

using namespace Engine;

void ImageEffectDistort::OnCreate()
{
    camera = Object->Get<Camera>();
}

void ImageEffectDistort::StartIt()
{
    StartIt(Screen::PixelSize() / 2);
}

void ImageEffectDistort::StartIt(Vec2 centre, float duration, float radius)
{
    if (!IsEnabled) return;
    Vec2 screen = Screen::PixelSize();
    Tweens::Kill(material.get()); // the end of an earlier ripple would cut this one short
    camera->Effect = material.get();
    material->SetVector("_Origin", centre.X / screen.X, centre.Y / screen.Y, screen.X / screen.Y);
    material->SetFloat("_RadiusMax", radius);
    material->SetFloat("_Progress", 0);
    Tweens::Value(material.get(), "_Progress", 1, duration).SetEase(Ease::OutSine).OnEnd(this, &ImageEffectDistort::OnComplete);
}

void ImageEffectDistort::OnComplete()
{
    camera->Effect = nullptr;
}

}
