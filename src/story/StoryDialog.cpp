#include "story/StoryDialog.h"

#include "engine/core/tweens/Tweens.h"
#include "rules/managers/Dial.h"
#include "ui/dialogs/DialogCanvas.h"
#include "ui/dialogs/GameNavigation.h"
#include "ui/dials/AnyDialView.h"
#include "ui/views/GameMember.h"

namespace ThornwakeIsland
{

using namespace Engine;

// One screen to the right.
static constexpr Vec2 ParkedMin{1, 0}, ParkedMax{2, 1};

void StoryDialog::OnCreate()
{
    DialogView::OnCreate();
    Park();
    dialogCanvas->Cover(*background);
}

void StoryDialog::Park()
{
    Tweens::Kill(Object);
    Object->SetAnchors(ParkedMin, ParkedMax);
    Object->SetSizeDelta({});
}

void StoryDialog::SlideIn(float delay)
{
    for (Logic::Dial strip : {Logic::Dial::Forage, Logic::Dial::Labor}) // the camp is there again after it
        if (AnyDialView* dial = GameMember::DialAt(strip); dial && dial->IsOpen()) dial->Close();
    bool isBack = state == DialogState::CLOSING;
    state = DialogState::OPENING;
    GameNavigation::Add(Object);
    Object->ToFront();
    Object->SetActive(true);
    dialogCanvas->UpdateVisibility();
    dialogCanvas->ShadeShow(Object, isBack ? 0 : Pause);
    Tweens::Kill(Object);
    Tweens::Anchors(Object, {0, 0}, {1, 1}, Seconds).SetDelay(isBack ? 0 : delay).OnEnd(this, &StoryDialog::OnShowEnd);
}

void StoryDialog::Hide()
{
    if (state == DialogState::CLOSED || state == DialogState::CLOSING) return;
    float delay = state == DialogState::OPENING ? 0 : Seconds;
    OnHideStart();
    Tweens::Kill(Object);
    Tweens::Anchors(Object, ParkedMin, ParkedMax, Seconds).SetDelay(delay).OnEnd(this, &StoryDialog::OnHideEnd);
}

void StoryDialog::Unload()
{
    if (state != DialogState::CLOSED) dialogCanvas->ShadeHide(Object);
    state = DialogState::CLOSED;
    Park();
    StopRoutines();
    Object->SetActive(false);
}

void StoryDialog::OnNavigation(Node* view)
{
    if (view != Object) return;
    MayClose() ? Hide() : GameNavigation::Blocked();
}

}
