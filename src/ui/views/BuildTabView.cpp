/*
 * Folds a tab's name behind its icon or out beside it, by animating the spacing between them while
 * the name fades.
 */
#include "ui/views/BuildTabView.h"

#include "engine/core/tweens/Tweens.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Image.h"
#include "engine/layout/HorizontalLayout.h"
#include "engine/letters/Label.h"
#include "ui/widgets/CounterView.h"

namespace ThornwakeIsland
{

using namespace Engine;

int BuildTabView::Count() const
{
    return counterView->GetCount(this);
}

void BuildTabView::SetCount(int count)
{
    if (count != Count()) counterView->UpdateCount(this, count);
}

void BuildTabView::Shrink()
{
    BasicTabView::Shrink();
    Unfold(0, 0.15f, 0, Folded());
}

void BuildTabView::Expand()
{
    BasicTabView::Expand();
    // The spacing moves from 0 to 0.3 s, the fade runs from 0.15 to 0.45 s: the name appears once
    // there is some room.
    Unfold(1, 0.3f, 0.15f, 5);
}

float BuildTabView::Folded() const
{
    // A name that wants 80 gives -80, which pulls it back by its whole width.
    return -text->WidthWanted().Preferred;
}

// The player may have chosen another language meanwhile, in which the name is longer or shorter.
void BuildTabView::OnEnable()
{
    if (!activeImage->Object->IsActive()) textHorizontalView->Spacing = Folded();
}

void BuildTabView::Unfold(float alpha, float fadeSeconds, float delay, float spacing)
{
    Tweens::Kill(textCanvasGroup);
    Tweens::Fade(textCanvasGroup, alpha, fadeSeconds).SetDelay(delay).SetEase(Ease::InOutSine);
    // The new tween starts from the spacing reached so far, so a quick change of tabs doesn't
    // jump.
    textCanvasTweener.Kill();
    textCanvasTweener =
        Tweens::Run(this, textHorizontalView->Spacing, spacing, 0.3f, {this, [this](float value) { textHorizontalView->Spacing = value; }})
            .SetEase(Ease::InOutSine);
}

}
