#include "ui/messages/ToastItem.h"

#include "engine/core/Pool.h"
#include "engine/core/tweens/Tweens.h"
#include "engine/letters/Label.h"
#include "ui/text/FitToText.h"

namespace ThornwakeIsland
{

using namespace Engine;

static constexpr Vec2 MinScale{0.1f, 0.1f}, MaxScale{1, 1};
static constexpr float Seconds = 0.4f;

void ToastItem::Init(std::string words, float seconds, bool enableWordWrap, std::function<bool()> isOver)
{
    Tweens::Kill(Object);
    text->Wrap = enableWordWrap;
    text->SetText(words);
    FitToText(*Object, *text, 220);
    Run(Live(seconds));
    if (isOver) Run(GiveWay(std::move(isOver)));
}

Routine ToastItem::Live(float seconds)
{
    Object->SetScale(animateIntro ? MinScale : MaxScale);
    if (animateIntro) co_await Ended(Tweens::Scale(Object, MaxScale, Seconds).SetEase(Ease::OutBack));
    co_await Wait(seconds);
    if (animateOutro) co_await Ended(Tweens::Scale(Object, MinScale, Seconds).SetEase(Ease::InBack));
    Remove();
}

Routine ToastItem::GiveWay(std::function<bool()> isOver)
{
    co_await Until(std::move(isOver));
    Remove();
}

void ToastItem::Remove()
{
    StopRoutines();
    Tweens::Kill(Object);
    Pool::Named("stats").Return(Object);
}

}
