#include "ui/stats/StatAnimator.h"

#include "engine/core/Time.h"
#include "engine/core/tweens/Tweens.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace ThornwakeIsland
{

using namespace Engine;

void StatAnimator::SetChange(const Data::Change& to)
{
    Data::Change target{std::floor(to.Current), to.Max, to.Min};
    bool isFirst = currentChange.Current == -1, isMoving = tween.IsRunning();
    if (isMoving ? target == nextChange : target == currentChange) return;
    nextChange = target;
    if (isFirst)
        Show(1);
    else if (!isMoving)
        Start(std::max(0.f, float(std::exchange(heldUntil, 0) - Time::Now())));
    else if (!isHeld)
        Start(0);
}

void StatAnimator::SetDelay(float seconds)
{
    if (tween.IsRunning())
        Start(seconds);
    else
        heldUntil = Time::Now() + seconds;
}

void StatAnimator::Start(float wait)
{
    prevChange = currentChange;
    isHeld = wait > 0;
    tween.Kill();
    tween = Tweens::Run(this, 0, 1, duration, [this](float share) { Show(share); }).SetDelay(wait);
}

void StatAnimator::Show(float share)
{
    isHeld = false;
    auto between = [share](float from, float to) { return share < 1 ? from + (to - from) * share : to; };
    currentChange = {between(prevChange.Current, nextChange.Current), between(prevChange.Max, nextChange.Max),
                     between(prevChange.Min, nextChange.Min)};
    float range = currentChange.Max - currentChange.Min;
    progress = range == 0 ? 1 : (currentChange.Current - currentChange.Min) / range;
    if (onUpdate) onUpdate();
}

void StatAnimator::Clear()
{
    tween.Kill();
    prevChange = nextChange = currentChange = {};
    progress = 0;
    heldUntil = 0;
}

}
