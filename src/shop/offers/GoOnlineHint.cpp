#include "shop/offers/GoOnlineHint.h"

#include "engine/core/tweens/Tweens.h"
#include "engine/draw/Canvas.h"

namespace ThornwakeIsland
{

using namespace Engine;

void GoOnlineHint::OnEnable()
{
    constexpr float Seconds = 0.4f;
    pulse = Tweens::Fade(Object->Get<CanvasGroup>(), 0.75f, Seconds).From(1).SetEase(Ease::InOutSine).SetLoops(-1, LoopKind::Yoyo);
}

}
