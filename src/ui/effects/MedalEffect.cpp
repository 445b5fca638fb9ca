#include "ui/effects/MedalEffect.h"

#include "engine/core/tweens/Tweens.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Image.h"
#include "engine/draw/Mask.h"

namespace ThornwakeIsland
{

using namespace Engine;

void MedalEffect::OnEnable()
{
    Run(AnimateMedal());
}

Routine MedalEffect::AnimateMedal()
{
    Tweens::Kill(shine->Object); // the medal may have been hidden before the last gleam was over
    Tweens::Kill(canvasGroup);
    ShowShine(true);
    canvasGroup->Alpha = 0;
    Vec2 start{-shine->Object->Size().X, shine->Object->Position().Y};
    shine->Object->SetPosition(start);
    co_await Wait(delay);
    Tweens::Fade(canvasGroup, 1, duration);
    co_await Ended(Tweens::MoveX(shine->Object, medal->Object->Size().X, duration));
    ShowShine(false);
}

void MedalEffect::ShowShine(bool visible)
{
    mask->SetEnabled(visible);
    shine->SetEnabled(visible);
}

}
