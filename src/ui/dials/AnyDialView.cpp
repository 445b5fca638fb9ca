#include "ui/dials/AnyDialView.h"

#include "engine/core/Time.h"
#include "engine/core/tweens/Tweens.h"
#include "engine/input/ScrollView.h"
#include "ui/dialogs/GameNavigation.h"
#include "ui/dials/DialHandles.h"
#include "ui/effects/BurnItemView.h"
#include "ui/effects/EffectsView.h"
#include "ui/game/Game.h"
#include "ui/views/GameMember.h"

namespace ThornwakeIsland
{

using namespace Engine;

void AnyDialView::OnCreate()
{
    if (!scrollRect) return;
    scrollRect->Moved.Add(this, &AnyDialView::OnScrollValueChange);
    scrollRect->Held.Add(this, [this](bool isHeld) { isHeld ? OnContainerStartDrag() : OnContainerEndDrag(); });
}

void AnyDialView::Init()
{
    baseHandleView->Init();
    baseHandleView->onDown = [this](PointerEvent& pointer) { OnHandleDown(pointer); };
    GameNavigation::onBack.Remove(this, &AnyDialView::OnNavigation);
    GameNavigation::onBack.Add(this, &AnyDialView::OnNavigation);
}

void AnyDialView::OnFrame()
{
    constexpr float Interval = 0.2f;
    if (Time::Now() - lastUpdate <= Interval) return;
    lastUpdate = Time::Now();
    Tick();
}

// ---- What is asked of it ----

void AnyDialView::Open()
{
    tryToOpenDial = true;
    tryToCloseDial = false;
    UpdateState();
}

void AnyDialView::Close()
{
    tryToCloseDial = true;
    tryToOpenDial = false;
    UpdateState();
}

Routine AnyDialView::OpenDelay(float delay)
{
    co_await Wait(delay);
    Open();
    co_await NextFrame();
}

Routine AnyDialView::CloseDelay(float delay)
{
    co_await Wait(delay);
    Close();
    co_await NextFrame();
}

void AnyDialView::SetUseEmpty(bool use)
{
    useEmpty = use;
    UpdateState();
}

void AnyDialView::OnHandleDown(PointerEvent&)
{
    bool isAnotherOpen = false;
    GameMember::ForEachDial([&](AnyDialView& dial) { isAnotherOpen |= &dial != this && dial.IsOpen(); });
    if (isAnotherOpen) return;
    if (isDialOpen) return GameNavigation::Back(Object);
    if (isDialClosed && Game::TutorialCanOpen(groupId)) Open();
}

void AnyDialView::OnNavigation(Node* view)
{
    if (view == Object) Close();
}

Routine AnyDialView::CloseHandleForBurn(float, float)
{
    co_await NextFrame();
}

void AnyDialView::BurnHandle(float seconds, Vec2 way, Ease::Kind ease)
{
    BurnItemView* picture = EffectsView::Burn(baseHandleView->Object);
    if (!picture) return;
    picture->BurnDelay(seconds);
    Tweens::MoveBy(picture->Object, way, seconds - 0.01f).SetEase(ease);
}

void AnyDialView::TakeHandleAway(Vec2 hidden)
{
    handleMovement.Stop(); // a game that has just begun may still bring it in
    emptyMovement.Stop();
    Tweens::Kill(baseHandleView->Object);
    baseHandleView->Object->SetPosition(hidden);
    isHandleClosed = isEmptyClosed = true;
    isHandleOpen = tryToOpenHandle = tryToCloseHandle = false;
    isEmptyOpen = tryToOpenEmpty = tryToCloseEmpty = false;
}

// ---- What comes of it ----

void AnyDialView::UpdateState()
{
    bool isHidden = Game::CampViewEnabled(), hasCards = CardCount() > 0;

    bool isHandleMoving = tryToOpenHandle || tryToCloseHandle;
    if (!isHandleMoving && isHandleClosed && !isHandleOpen && !isHidden && hasCards)
    {
        tryToOpenHandle = true;
        handleMovement = Run(OpenHandle());
    }
    else if (!isHandleMoving && isHandleOpen && !isHandleClosed && (isHidden || !hasCards))
    {
        tryToCloseHandle = true;
        handleMovement = Run(CloseHandle());
    }

    bool isEmptyMoving = tryToOpenEmpty || tryToCloseEmpty;
    if (!isEmptyMoving && isEmptyOpen && !isEmptyClosed && (!useEmpty || isHidden || hasCards))
    {
        tryToCloseEmpty = true;
        emptyMovement = Run(CloseEmpty());
    }
    else if (!isEmptyMoving && isEmptyClosed && !isEmptyOpen && useEmpty && !isHidden && !hasCards)
    {
        tryToOpenEmpty = true;
        emptyMovement = Run(OpenEmpty());
    }

    // What is asked while the strip moves waits until it stands still: the end of each movement comes here.
    if (isDialMoving) return;
    if (isDialClosed && !isDialOpen && tryToOpenDial && !tryToCloseDial)
    {
        tryToOpenDial = false;
        isDialMoving = true;
        Run(OpenDial());
    }
    else if (isDialOpen && !isDialClosed && tryToCloseDial && !tryToOpenDial)
    {
        tryToCloseDial = false;
        isDialMoving = true;
        Run(CloseDial());
    }
}

// ---- The strip ----

Routine AnyDialView::OpenDial()
{
    co_await OpenDialStart();
    if (delayDialShow > 0) co_await Wait(delayDialShow);
    co_await OpenDialAnimation();
    co_await OpenDialEnd();
    UpdateTags();
    isDialMoving = false;
    UpdateState();
}

Routine AnyDialView::OpenDialStart()
{
    GameNavigation::Add(Object);
    isDialClosed = false;
    co_await NextFrame();
}

Routine AnyDialView::OpenDialAnimation()
{
    co_await NextFrame();
}

Routine AnyDialView::OpenDialEnd()
{
    tryToOpenDial = false;
    isDialOpen = true;
    co_await NextFrame();
}

Routine AnyDialView::CloseDial()
{
    co_await CloseDialStart();
    UpdateTags();
    if (delayDialHide > 0) co_await Wait(delayDialHide);
    co_await CloseDialAnimation();
    UpdateTags();
    co_await CloseDialEnd();
    ClearTags();
    isDialMoving = false;
    UpdateState();
}

Routine AnyDialView::CloseDialStart()
{
    GameNavigation::Remove(Object);
    isDialOpen = false;
    co_await NextFrame();
}

Routine AnyDialView::CloseDialAnimation()
{
    co_await NextFrame();
}

Routine AnyDialView::CloseDialEnd()
{
    tryToCloseDial = false;
    isDialClosed = true;
    co_await NextFrame();
}

// ---- The handle ----

Routine AnyDialView::OpenHandle()
{
    co_await OpenHandleStart();
    UpdateTags();
    co_await OpenHandleAnimation();
    UpdateTags();
    co_await OpenHandleEnd();
    UpdateTags();
    co_await NextFrame();
    UpdateState();
}

Routine AnyDialView::OpenHandleStart()
{
    isHandleClosed = false;
    co_await Wait(delayHandleShow);
}

Routine AnyDialView::OpenHandleAnimation()
{
    co_await NextFrame();
}

Routine AnyDialView::OpenHandleEnd()
{
    tryToOpenHandle = false;
    isHandleOpen = true;
    co_await NextFrame();
}

Routine AnyDialView::CloseHandle()
{
    co_await CloseHandleStart();
    UpdateTags();
    co_await CloseHandleAnimation();
    UpdateTags();
    co_await CloseHandleEnd();
    UpdateTags();
    co_await NextFrame();
    UpdateState();
}

// It counts as open until the delay is over.
Routine AnyDialView::CloseHandleStart()
{
    co_await Wait(delayHandleHide);
    isHandleOpen = false;
    co_await NextFrame();
}

Routine AnyDialView::CloseHandleAnimation()
{
    co_await NextFrame();
}

Routine AnyDialView::CloseHandleEnd()
{
    tryToCloseHandle = false;
    isHandleClosed = true;
    co_await NextFrame();
}

// ---- The empty handle ----

Routine AnyDialView::OpenEmpty()
{
    co_await OpenEmptyStart();
    co_await OpenEmptyAnimation();
    co_await OpenEmptyEnd();
    UpdateState();
}

Routine AnyDialView::OpenEmptyStart()
{
    isEmptyClosed = false;
    co_await Wait(delayEmptyShow);
}

Routine AnyDialView::OpenEmptyAnimation()
{
    co_await NextFrame();
}

Routine AnyDialView::OpenEmptyEnd()
{
    tryToOpenEmpty = false;
    isEmptyOpen = true;
    co_await NextFrame();
}

Routine AnyDialView::CloseEmpty()
{
    co_await CloseEmptyStart();
    co_await CloseEmptyAnimation();
    co_await CloseEmptyEnd();
    UpdateState();
}

Routine AnyDialView::CloseEmptyStart()
{
    isEmptyOpen = false;
    co_await Wait(delayEmptyHide);
    co_await NextFrame();
}

Routine AnyDialView::CloseEmptyAnimation()
{
    co_await NextFrame();
}

Routine AnyDialView::CloseEmptyEnd()
{
    tryToCloseEmpty = false;
    isEmptyClosed = true;
    co_await NextFrame();
}

}
