#include "ui/dialogs/DialogView.h"

#include "engine/core/tweens/Tweens.h"
#include "engine/sound/Sound.h"
#include "ui/dialogs/DialogCanvas.h"
#include "ui/dialogs/GameNavigation.h"
#include "ui/views/GameMember.h"

namespace ThornwakeIsland
{

using namespace Engine;

void DialogView::OnCreate()
{
    Object->SetPosition({0, 0});
    Object->SetActive(false);
    GameNavigation::onBack.Add(this, &DialogView::OnNavigation);
}

void DialogView::OnEnable()
{
    if (preventClicks) dialogCanvas->PreventClicks(true);
}

void DialogView::OnDisable()
{
    if (preventClicks) dialogCanvas->PreventClicks(false);
}

void DialogView::Show()
{
    Grow(OpenHeight);
}

void DialogView::Grow(float height, float delay)
{
    OnShowStart();
    Tweens::Kill(Object);
    float width = Object->Size().X;
    Object->SetSize({width, swellsFrom > 0 ? height : ClosedHeight});
    Tween opening = swellsFrom > 0 ? Tweens::Scale(Object, {1, 1}, Seconds).From({swellsFrom, swellsFrom})
                                   : Tweens::Size(Object, {width, height}, Seconds);
    opening.SetDelay(delay).SetEase(Ease::OutBack).OnEnd(this, &DialogView::OnShowEnd);
}

void DialogView::ShowAboveDials()
{
    useDialogCamera = GameMember::IsDialOpen(Place::ExploreView) || GameMember::IsDialOpen(Place::BuildView);
    dialogCanvas->SetDialogCamera(useDialogCamera, disableUICamera);
}

void DialogView::Hide()
{
    Tweens::Kill(Object); // it may still be opening
    OnHideStart();
    Tween closing = swellsFrom > 0 ? Tweens::Scale(Object, {swellsFrom, swellsFrom}, Seconds)
                                   : Tweens::Size(Object, {Object->Size().X, ClosedHeight}, Seconds);
    closing.SetEase(Ease::InBack).OnEnd(this, &DialogView::OnHideEnd);
}

void DialogView::OnShowStart()
{
    if (!preventBack) GameNavigation::Add(Object);
    state = DialogState::OPENING;
    Object->ToFront(); // above those that are open already
    if (useShade) dialogCanvas->ShadeShow(Object);
    Object->SetActive(true);
}

void DialogView::OnShowEnd()
{
    state = DialogState::OPEN;
    if (useDialogCamera) dialogCanvas->SetDialogCamera(true, disableUICamera);
}

void DialogView::OnHideStart()
{
    dialogCanvas->ShadeHide(Object);
    if (!preventBack) GameNavigation::Remove(Object);
    state = DialogState::CLOSING;
    dialogCanvas->SetDialogCamera(useDialogCamera && !hideOnClose, disableUICamera);
}

void DialogView::OnHideEnd()
{
    dialogCanvas->SetDialogCamera(false, disableUICamera);
    state = DialogState::CLOSED;
    Object->SetActive(false);
}

void DialogView::OnShadeClick()
{
    if (state == DialogState::OPEN) OnBackButtonClick();
}

void DialogView::OnBackButtonClick()
{
    GameNavigation::Back(Object);
}

void DialogView::OnNavigation(Node* view)
{
    if (view == Object) Hide();
}

void DialogView::PlayButtonClickSound()
{
    Sound::Play("button_click");
}

}
