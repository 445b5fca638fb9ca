#include "ui/dials/AnyDialView.h"

#include "engine/core/Time.h"
#include "engine/core/tweens/Tweens.h"
#include "engine/input/ScrollView.h"
#include "ui/dialogs/GameNavigation.h"
#include "ui/dials/DialHandles.h"
#include "ui/effects/BurnItemView.h"
#include "ui/effects/EffectsView.h"
#include "ui/game/Game.h"
#include "ui/messages/BubbleManagerView.h"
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
    BubbleManagerView::RemoveAllBubbles(); // the dial may cover who speaks
    isOpenWanted = true;
    UpdateState();
}

void AnyDialView::Close()
{
    isOpenWanted = false;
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
    if (strip.IsOpen()) return GameNavigation::Back(Object);
    if (strip.IsClosed() && Game::TutorialCanOpen(groupId)) Open();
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
    for (DialPart* part : {&handle, &empty}) // a game that has just begun may still bring them in
    {
        part->Moving.Stop();
        part->State = DialPart::Closed;
    }
    Tweens::Kill(baseHandleView->Object);
    baseHandleView->Object->SetPosition(hidden);
}

// ---- What comes of it ----

void AnyDialView::UpdateState()
{
    bool isHidden = Game::CampViewEnabled(), hasCards = CardCount() > 0;
    Want(handle, !isHidden && hasCards);
    Want(empty, !isHidden && !hasCards && useEmpty);
    Want(strip, isOpenWanted);
}

void AnyDialView::Want(DialPart& part, bool isOpen)
{
    if (isOpen ? part.IsClosed() : part.IsOpen()) part.Moving = Run(Move(&part, isOpen));
}

Routine AnyDialView::Move(DialPart* part, bool opens)
{
    part->State = opens ? DialPart::Opening : DialPart::Closing;
    co_await (this->*(opens ? part->ToOpen : part->ToClose))();
    co_await NextFrame();
    part->State = opens ? DialPart::Open : DialPart::Closed;
    if (part == &strip) OnDialMoved();
    UpdateState();
}

void AnyDialView::OnDialMoved()
{
    isShown = strip.IsOpen();
    isShown ? UpdateTags() : ClearTags();
}

// ---- How each movement begins ----

Routine AnyDialView::OpenDialAnimation()
{
    GameNavigation::Add(Object);
    isShown = true;
    co_await Wait(delayDialShow);
}

Routine AnyDialView::CloseDialAnimation()
{
    GameNavigation::Remove(Object);
    co_await Wait(delayDialHide);
    UpdateTags();
}

Routine AnyDialView::OpenHandleAnimation()
{
    co_await Wait(delayHandleShow);
    UpdateTags();
}

Routine AnyDialView::CloseHandleAnimation()
{
    co_await Wait(delayHandleHide);
    co_await NextFrame();
    UpdateTags();
}

Routine AnyDialView::OpenEmptyAnimation()
{
    co_await Wait(delayEmptyShow);
}

Routine AnyDialView::CloseEmptyAnimation()
{
    co_await Wait(delayEmptyHide);
    co_await NextFrame();
}

}
