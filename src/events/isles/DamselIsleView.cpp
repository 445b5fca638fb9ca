#include "events/isles/DamselIsleView.h"

#include "engine/draw/Image.h"
#include "events/isles/DamselManager.h"

#include <algorithm>

namespace ThornwakeIsland
{

using namespace Engine;
using Logic::DamselStateType;

void DamselIsleView::Init(int stage)
{
    currentStage = stage;
    markedForNew = justShow = false;
    castleCover->SetEnabled(stage == 0);
    stage == 0 ? castle->Hide() : castle->ShowAfter();
    ShowParts(stage);
}

// Those up to that stage stand, the others are chalk lines on the site.
void DamselIsleView::ShowParts(int stage)
{
    for (int i = 0; i < Parts; ++i)
    {
        if (i < stage - 1)
            castleChunks[size_t(i)]->ShowAfter();
        else if (stage > 0)
            castleChunks[size_t(i)]->ShowBefore();
        else
            castleChunks[size_t(i)]->Hide();
    }
}

void DamselIsleView::Reset(const Logic::DamselData& data)
{
    markedForNew = justShow = false;
    nextStage = 0;
    const bool isCovered = !data.isShownCastle;
    castleCover->SetEnabled(isCovered);
    isCovered ? castle->Hide() : castle->ShowAfter();
    ShowParts(isCovered ? 0 : 1);
}

void DamselIsleView::SetStage(int stage)
{
    if (stage > Parts + 1 || stage <= currentStage) return;
    nextStage = stage;
    markedForNew = true;
    justShow = false;
}

void DamselIsleView::ShowState(const Logic::DamselData& data, DamselStateType state)
{
    const bool isFinished = state == DamselStateType::Finished || data.isCompleted;
    if (state == DamselStateType::Waiting && !isFinished) return Reset(data);
    if (markedForNew && !justShow) return; // the map is still to show it, also when the network has gone and come
    if (state == DamselStateType::None && !isFinished) return Reset(data);
    ShowParts(isFinished ? Parts + 2 : currentStage);
}

// ---- What is new ----

void DamselIsleView::JustShow()
{
    justShow = !markedForNew;
    markedForNew = true;
}

void DamselIsleView::AnimateNext()
{
    markedForNew = false;
    if (std::exchange(justShow, false)) return;
    const int from = std::exchange(currentStage, nextStage);
    Run(Animate(from, nextStage));
    Run(ShowPortals(from, nextStage));
}

Routine DamselIsleView::Animate(int from, int to)
{
    co_await Wait(1);
    if (from == 0)
    {
        castleCover->SetEnabled(false);
        castle->Come();
        if (DamselManager::instance) DamselManager::instance->CastleWasShown();
        ShowParts(1);
    }
    for (int stage = std::max(from, 1); stage < to; ++stage) castleChunks[size_t(stage - 1)]->Come();
}

// Raises dust where something has been put up.
Routine DamselIsleView::ShowPortals(int from, int to)
{
    struct Cloud
    {
        Vec2 Place;
        float Size;
    };
    static constexpr Cloud Clouds[] = {{{16, 11}, 2},    {{-32, -14}, 1}, {{4.5f, -4}, 1}, {{49, -9.5f}, 1},
                                       {{55.5f, 25}, 1}, {{-32, 36}, 1},  {{19, 46}, 1},   {{19, 66}, 1}};
    co_await Wait(1.75f);
    for (int stage = from; stage < to && stage < int(std::size(Clouds)); ++stage)
        Run(GlowPiece::RaiseDust(*Object, Clouds[stage].Place, Clouds[stage].Size));
}

}
