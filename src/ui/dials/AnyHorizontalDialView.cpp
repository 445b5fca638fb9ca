#include "ui/dials/AnyHorizontalDialView.h"

#include "engine/core/tweens/Tweens.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Canvas.h"
#include "engine/input/ScrollView.h"
#include "engine/layout/VerticalLayout.h"
#include "engine/sound/Sound.h"
#include "ui/dialogs/DialogCanvas.h"
#include "ui/dials/DialHandles.h"
#include "ui/game/Game.h"
#include "ui/widgets/DarkInteractive.h"

#include <cmath>
#include <limits>

namespace ThornwakeIsland
{

using namespace Engine;

void AnyHorizontalDialView::OnCreate()
{
    AnyDialView::OnCreate();
    scrollRect->WheelStep = 105; // reaches the next card, be they high or low, and not the one after it
    backgroundCanvasGroup->CatchesInput = false;
}

void AnyHorizontalDialView::Init()
{
    AnyDialView::Init();
    delayHandleShow = 0.1f;
    delayHandleHide = 0.3f;
    delayEmptyShow = 0.6f;
    canvas->SetEnabled(IsOpen()); // the cards of a closed dial lie beside the screen, and needn't be drawn
}

// ---- The strip under the finger ----

void AnyHorizontalDialView::OnContainerStartDrag()
{
    tryToAutoSelect = true;
    AnyDialView::OnContainerStartDrag();
    UpdateState();
}

void AnyHorizontalDialView::OnContainerEndDrag()
{
    AnyDialView::OnContainerEndDrag();
    UpdateState(); // a strip that was held still when it was let go doesn't move any more, so this is the last chance to centre a card
}

void AnyHorizontalDialView::OnScrollValueChange()
{
    // A mouse wheel can leave the strip between two cards, or on another one.
    bool isAtRest = strip.IsOpen() && isDialSnaped && !isDialDraging && !Tweens::IsRunning(scrollRect->Content);
    const int nearest = AproximateIndex();
    if (isAtRest && (nearest != CurrentIndex() || std::abs(scrollRect->Content->Position().Y - AproximatePosition(nearest)) > 1))
    {
        isDialSnaped = false;
        tryToAutoSelect = true;
    }
    UpdateState();
}

void AnyHorizontalDialView::UpdateState()
{
    constexpr float SlowEnough = 75; // units a second
    AnyDialView::UpdateState();
    if (!scrollRect) return;
    if (strip.State == DialPart::Closing) tryToAutoSelect = false; // it was closed for what its handle says, and may still glide

    if (isDialDraging)
    {
        isDialSnaped = false;
        Tweens::Kill(scrollRect->Content);
    }
    else if (isDialSnaped)
    {
        tryToAutoSelect = false;
        scrollRect->Velocity = {};
    }
    else if (std::abs(scrollRect->Velocity.Y) < SlowEnough)
    {
        isDialSnaped = true;
        ScrollTo(AproximateIndex());
    }
    if (tryToAutoSelect) AutoSelectAt(AproximateIndex());
}

void AnyHorizontalDialView::ScrollTo(int index)
{
    if (!scrollRect) return;
    scrollRect->Velocity = {};
    Tweens::Kill(scrollRect->Content);
    Tweens::MoveY(scrollRect->Content, AproximatePosition(index), 0.25f).SetEase(Ease::InOutSine);
}

// The strip and its content are both hung up by their middles, so the content stands half its height too low when the top of the
// first card is in the middle.
float AnyHorizontalDialView::AproximatePosition(int index) const
{
    if (index < 0 || CardCount() == 0) return 0;
    float top = -scrollRect->Content->Size().Y / 2;
    for (int i = 0; i < index; ++i) top += CardAt(i)->Size().Y + scrollLayout->Spacing;
    return top + CardAt(index)->Size().Y / 2;
}

int AnyHorizontalDialView::AproximateIndex() const
{
    float place = scrollRect->Content->Position().Y, top = -scrollRect->Content->Size().Y / 2;
    float least = std::numeric_limits<float>::max();
    int nearest = 0;
    for (int i = 0; i < CardCount(); ++i)
    {
        float height = CardAt(i)->Size().Y, distance = std::abs(top + height / 2 - place);
        if (distance < least)
        {
            least = distance;
            nearest = i;
        }
        top += height + scrollLayout->Spacing;
    }
    return nearest;
}

// ---- How it looks when it opens and closes ----

// An open strip moves the game's camera aside; windows stay where they are.
static void TellDialogs()
{
    if (Game* game = Game::Instance(); game && game->dialogCanvas) game->dialogCanvas->UpdateVisibility();
}

// Moves a node so far to the left of the screen's edge at which it hangs. The dial on the other side has negative distances.
static Tween Slide(Node* node, float distance, float seconds)
{
    Tweens::Kill(node);
    return Tweens::MoveX(node, -distance, seconds);
}

static void Fade(CanvasGroup* ground, float alpha, float seconds)
{
    Tweens::Kill(ground);
    Tweens::Fade(ground, alpha, seconds).SetEase(Ease::OutQuart);
}

Routine AnyHorizontalDialView::OpenDialAnimation()
{
    Sound::Play("dial_open_horizontal");
    co_await NextFrame();
    if (int chosen = CurrentIndex(); scrollRect && chosen >= 0)
    {
        Node& content = *scrollRect->Content;
        scrollRect->Velocity = {};
        Tweens::Kill(&content);
        content.SetPosition({content.Position().X, AproximatePosition(chosen)});
    }
    canvas->SetEnabled(true);
    handleCanvas->Layer = canvas->Layer = SortLayer::Selected;
    co_await AnyDialView::OpenDialAnimation();
    TellDialogs();

    Slide(canvas->View->Object, dialEndDistance, durationDialShow).SetEase(Ease::OutQuart);
    Slide(baseHandleView->Object, handleEndDistance, durationDialShow / 2).Snap().SetEase(Ease::OutQuart);
    darkInteractive->onDown = [this](PointerEvent& pointer) { OnHandleDown(pointer); };
    backgroundCanvasGroup->CatchesInput = true;
    Fade(backgroundCanvasGroup, 0.5f, durationDialShow);
    co_await Wait(durationDialShow);
    co_await NextFrame();
}

Routine AnyHorizontalDialView::CloseDialAnimation()
{
    Sound::Play("dial_close_horizontal");
    co_await AnyDialView::CloseDialAnimation();
    Slide(canvas->View->Object, 0, durationDialHide).SetEase(Ease::OutQuart);
    Slide(baseHandleView->Object, handleStartDistance, durationHandleHide).SetEase(Ease::OutQuart);
    darkInteractive->onDown = nullptr;
    backgroundCanvasGroup->CatchesInput = false;
    Fade(backgroundCanvasGroup, 0, durationDialHide);
    co_await Wait(durationDialHide);
    co_await NextFrame();
    handleCanvas->Layer = canvas->Layer = SortLayer::Normal;
    canvas->SetEnabled(false);
}

void AnyHorizontalDialView::OnDialMoved()
{
    AnyDialView::OnDialMoved();
    TellDialogs();
}

Routine AnyHorizontalDialView::OpenHandleAnimation()
{
    co_await AnyDialView::OpenHandleAnimation();
    Slide(baseHandleView->Object, handleStartDistance, durationHandleShow).Snap().SetEase(Ease::OutBack);
}

Routine AnyHorizontalDialView::CloseHandleAnimation()
{
    co_await AnyDialView::CloseHandleAnimation();
    co_await Ended(Slide(baseHandleView->Object, handleHiddenDistance, durationHandleHide).Snap().SetEase(Ease::OutQuart));
    co_await Wait(durationHandleHide);
}

Routine AnyHorizontalDialView::OpenEmptyAnimation()
{
    co_await AnyDialView::OpenEmptyAnimation();
    EmptyHandleView* emptyHandle = baseHandleView->emptyHandle;
    if (!emptyHandle) co_return;
    emptyHandle->Object->SetActive(true);
    Slide(emptyHandle->Object, handleStartDistance, durationHandleShow).Snap().SetEase(Ease::OutBack);
}

Routine AnyHorizontalDialView::CloseEmptyAnimation()
{
    co_await AnyDialView::CloseEmptyAnimation();
    EmptyHandleView* emptyHandle = baseHandleView->emptyHandle;
    if (!emptyHandle) co_return;
    Slide(emptyHandle->Object, handleHiddenDistance, durationHandleHide).Snap().SetEase(Ease::OutQuart);
    co_await Wait(durationHandleShow);
    emptyHandle->Object->SetActive(false);
}
}
