/*
 * Shows an amount as a bar and a text, and on a second bar what is about to be added. Refresh
 * gives the amount to the StatAnimator, whose updates call UpdateProgress to read back the
 * progress and draw it. The hint runs beside this in its own coroutine and keeps its own share.
 */
#include "ui/stats/AmountStatView.h"

#include "content/language/Localization.h"
#include "engine/core/Time.h"
#include "engine/draw/Image.h"
#include "engine/letters/Label.h"
#include "rules/helpers/BaseExtension.h"
#include "ui/text/DisplayUtil.h"

#include <cmath>

namespace ThornwakeIsland
{

using namespace Engine;

void AmountStatView::OnCreate()
{
    statAnimator = Object->Get<StatAnimator>();
    statAnimator->onUpdate = [this] { UpdateProgress(); };
    // The text may be a localized word, so a change of language has to draw it again.
    Localization::OnUpdate.Add(this, &AmountStatView::UpdateProgress);
}

void AmountStatView::SetAmount(const Data::Amount* value)
{
    amount = value;
    Refresh();
}

void AmountStatView::Clear()
{
    amount = nullptr;
    useDoneWhenFull = useEmptyWhenEmpty = flickering = false;
    // The hint has to stop before its bar is emptied, or its next frame would fill it again.
    pull.Stop();
    currentHintAmount = 0;
    SetBarProgress(hintBarImage, 0);
    statAnimator->Clear();
}

void AmountStatView::Refresh()
{
    if (!amount) return;
    statAnimator->SetChange(amount->Unlimited ? Data::Change{.Current = 1, .Max = 1} : Logic::BaseExtension::ToParticle(amount));
    UpdateProgress();
}

void AmountStatView::UpdateProgress()
{
    if (!amount) return;
    constexpr int Done = 680, Empty = 681;
    float progress = statAnimator->Progress();
    Node* bar = fullImage->Object;
    bar->SetAnchors(bar->AnchorMin(), {progress, bar->AnchorMax().Y});

    // Asked first, because an unlimited amount is given to the animator as 1 of 1 and would
    // otherwise count as done.
    if (amount->Unlimited)
        WriteNumber("∞");
    else if (progress == 1 && useDoneWhenFull)
        WriteWords(DisplayUtil::ToUpper(Localization::Get(Done)));
    else if (progress == 0 && useEmptyWhenEmpty)
        WriteWords(DisplayUtil::ToUpper(Localization::Get(Empty)));
    else
        WriteNumber(DisplayUtil::ToString(statAnimator->Current(), statAnimator->Max(), showCurrent, showMax, showSign));
}

// ---- What is about to be added ----

void AmountStatView::SetFutureAmount(float more)
{
    if (!amount || !Object->IsShown()) return;
    // What doesn't fit is cut off: 8 of 10 and 5 more give 10, a share of 1.
    float after = amount->Current() + std::min(more, amount->Max - amount->Current());
    float to = amount->Max > 0 ? after / amount->Max : 0;
    // Compares with where the hint is heading, or where it rests, so repeated calls with the same
    // amount don't start the movement over.
    if (to == (pull.IsRunning() ? futureHintAmount : currentHintAmount)) return;
    futureHintAmount = to;
    Run(pull, PullHint(to));
}

Routine AmountStatView::PullHint(float to)
{
    constexpr float Seconds = 0.33f;
    // A new hint sets out from what is shown, even in the middle of an earlier one.
    float from = currentHintAmount;
    for (float left = Seconds; left > 0; left -= Time::Delta())
    {
        currentHintAmount = from + (to - from) * (1 - left / Seconds);
        SetBarProgress(hintBarImage, currentHintAmount);
        co_await NextFrame();
    }
    SetBarProgress(hintBarImage, currentHintAmount = to);
}

void AmountStatView::OnFrame()
{
    constexpr double HalfPulses = 7.5; // a second
    if (!hintBarImage) return;
    float red = 0;
    // A triangle wave: red climbs from 0 to 1 in one half pulse and falls back in the next. At 0.1
    // seconds it is 0.75, at 0.2 it is 0.5. The remainder is taken in double, since a float would
    // grow coarse as the time gets long.
    if (flickering) red = 1 - std::abs(float(std::fmod(HalfPulses * Time::Now(), 2)) - 1);
    // Set in each frame, so the bar turns black again as soon as the flickering ends.
    hintBarImage->Color = {red, 0, 0, 1};
}

}
