/*
 * Switches a tab between its two pictures and animates its share of the row.
 */
#include "ui/views/BasicTabView.h"

#include "engine/core/tweens/Tweens.h"
#include "engine/draw/Image.h"
#include "engine/layout/LayoutElement.h"

namespace ThornwakeIsland
{

using namespace Engine;

void BasicTabView::ShowImage(bool active)
{
    toggle->Picture = active ? activeImage : passiveImage;
    passiveImage->Object->SetActive(!active);
    activeImage->Object->SetActive(active);
}

void BasicTabView::Resize(float share)
{
    // Finishes a resize still under way, so that two never work on one width.
    Tweens::Complete(layoutElement);
    Tweens::Flexible(layoutElement, {share, -1}, 0.3f).SetEase(Ease::InOutSine);
}

}
