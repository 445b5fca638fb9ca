/*
 * Shows one of two nodes, growing the one for on from nothing.
 */
#include "island/people/PersonIndicator.h"

#include "engine/core/tweens/Tweens.h"

namespace ThornwakeIsland
{

using namespace Engine;

void PersonIndicator::SetOn(bool value)
{
    // The first call passes even for false, to set both nodes.
    if (init && on == value) return;
    init = true;
    on = value;
    imageOn->SetActive(on);
    imageOff->SetActive(!on);
    Tweens::Kill(imageOn);
    imageOn->SetScale({0, 0});
    if (on) Tweens::Scale(imageOn, {1, 1}, 0.2f).SetEase(Ease::OutQuad);
}

}
