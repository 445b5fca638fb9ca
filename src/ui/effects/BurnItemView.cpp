#include "ui/effects/BurnItemView.h"

#include "engine/core/tweens/Tweens.h"
#include "engine/draw/driver/Material.h"
#include "engine/sound/Sound.h"

namespace ThornwakeIsland
{

using namespace Engine;

void BurnItemView::BurnDelay(float duration)
{
    Run(AnimateBurningDelay(duration));
}

Routine BurnItemView::AnimateBurningDelay(float duration)
{
    SoundHandle crackle = Sound::Play("burn");
    material->SetFloat("_BurnProgress", 0);
    co_await Ended(Tweens::Value(material.get(), "_BurnProgress", 1, duration).SetEase(Ease::InQuad));
    co_await Ended(crackle);
    Remove();
}

}
