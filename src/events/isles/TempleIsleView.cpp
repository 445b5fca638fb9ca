#include "events/isles/TempleIsleView.h"

#include "engine/core/tweens/Tweens.h"
#include "engine/draw/Image.h"
#include "events/isles/TempleRewardButton.h"
#include "rules/isles/TempleQuest.h"

#include <algorithm>

namespace ThornwakeIsland
{

using namespace Engine;

static constexpr Vec2 Targets[] = {{2.3f, -34.6f}, {-36.3f, -18.4f}, {-30.9f, 24.8f}, {31.6f, 3.2f}, {34.7f, 37.2f}};

void TempleIsleView::Init(int stage, bool isInitialized)
{
    markedForNew = false;
    currentStage = nextStage = stage;
    templeWaterCover->Color = {};
    templeWaterCover->SetEnabled(true);
    overgrown->ShowAfter();
    for (GlowPiece* heap : templeChunks) heap->ShowAfter();
    if (stage < 0 && !isInitialized) return;

    templeWaterCover->SetEnabled(false);
    overgrown->Hide();
    if (stage + 1 < Stages) target->SetPosition(Targets[std::max(stage, -1) + 1]);
    for (int i = 0; i <= stage && i < Stages; ++i) templeChunks[size_t(i)]->Hide();
}

void TempleIsleView::SetStage(int stage, bool isInitialized)
{
    nextStage = stage;
    markedForNew = stage != -1 || !isInitialized;
}

void TempleIsleView::AnimateStart()
{
    markedForNew = false;
    if (currentStage == -1)
    {
        if (!overgrown->IsGone()) Run(Uncover());
        currentStage = 0;
        if (nextStage == -1) return;
    }
    int first = currentStage != 0 ? currentStage + 1 : std::min(nextStage, 1);
    for (int stage = std::max(first, 0); stage <= nextStage && stage < Stages; ++stage) Run(Clear(stage));
    currentStage = nextStage;
}

Routine TempleIsleView::Uncover()
{
    Tweens::Fade(templeWaterCover, 0, GlowPiece::Rainbow / 4);
    overgrown->Uncover();
    co_await Wait(GlowPiece::Rainbow - 0.5f);
    templeWaterCover->SetEnabled(false);
    co_await GlowPiece::RaiseDust(*Object, {2.8f, 55.2f}, 2);
}

Routine TempleIsleView::Clear(int stage)
{
    static constexpr float Dust[] = {1, 1, 1, 1.5f, 1};
    GlowPiece& heap = *templeChunks[size_t(stage)];
    heap.Go();
    target->SetPosition(Targets[stage]);
    co_await Wait(GlowPiece::Rainbow + GlowPiece::Glow - 1);
    if (stage + 1 < Stages) target->SetPosition(Targets[stage + 1]); // where the hand taps from now on
    co_await GlowPiece::RaiseDust(*Object, heap.Object->Position(), Dust[stage]);
}

void TempleIsleView::ResetEndgame(bool isNow)
{
    markedForNew = false; // what the map was still to show is over
    currentStage = 0;
    target->SetPosition(Targets[0]);
    templeWaterCover->SetEnabled(false);
    overgrown->Hide();
    for (GlowPiece* heap : templeChunks) isNow ? heap->ShowAfter() : heap->Return();
}

void TempleIsleView::ActivateProduction(int mask)
{
    for (size_t i = 0; i < rewardButtons.size(); ++i)
        if (mask & 1 << i)
            rewardButtons[i]->Begin(Logic::TemplePools[i]);
        else
            rewardButtons[i]->Object->SetActive(false);
}

// ---- The hand ----

void TempleIsleView::OnEnable()
{
    ShowHand(showHand);
}

void TempleIsleView::ShowHand(bool on)
{
    showHand = on;
    if (on == hand->IsActive() && (!on || tapping.IsRunning())) return;
    hand->SetActive(on);
    tapping.Stop();
    if (on && Object->IsShown()) Run(tapping, Tap());
}

Routine TempleIsleView::Tap()
{
    Tweens::Kill(hand);
    hand->SetScale({0, 0});
    co_await Ended(Tweens::Scale(hand, {1, 1}, 0.4f).SetDelay(0.5f).SetEase(Ease::OutBack));
    for (;;)
    {
        Tweens::Scale(hand, {0.85f, 0.85f}, 0.1f);
        co_await Wait(0.5f);
        Tweens::Scale(hand, {1, 1}, 0.1f);
        co_await Wait(1.5f);
    }
}

}
