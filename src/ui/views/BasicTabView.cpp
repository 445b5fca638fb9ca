#include "ui/views/BasicTabView.h"

#include "engine/core/tweens/Tweens.h"
#include "engine/draw/Image.h"
#include "engine/layout/LayoutElement.h"

namespace ThornwakeIsland
{

using namespace Engine;

void BasicTabView::Show()
{
    passiveImage->Object->SetActive(false);
    activeImage->Object->SetActive(true);
}

void BasicTabView::Hide()
{
    passiveImage->Object->SetActive(true);
    activeImage->Object->SetActive(false);
}

void BasicTabView::Resize(float share)
{
    Tweens::Complete(layoutElement);
    Tweens::Flexible(layoutElement, {share, -1}, 0.3f).SetEase(Ease::InOutSine);
}

}
