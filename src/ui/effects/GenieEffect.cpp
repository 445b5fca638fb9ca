#include "ui/effects/GenieEffect.h"

#include "engine/core/tweens/Tweens.h"
#include "engine/draw/RawImage.h"
#include "engine/draw/driver/Material.h"

namespace ThornwakeIsland
{

using namespace Engine;

GenieEffect::GenieEffect() : ITempTexture("genie", Filter::Smooth)
{
    image.Columns = 8;
    image.Rows = 12;
}

void GenieEffect::Animate(Vec2 target)
{
    material->SetVector("_Target", target.X, target.Y);
    material->SetFloat("_Progress", 0);
    Tweens::Value(material.get(), "_Progress", 1, 0.3f).SetEase(Ease::InSine).OnEnd(this, &GenieEffect::Remove);
}

}
