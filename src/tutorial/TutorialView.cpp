#include "tutorial/TutorialView.h"

#include "content/language/Localization.h"
#include "content/records/game/Tutorial.h"
#include "content/records/places/Explore.h"
#include "content/store/Collection.h"
#include "engine/core/Log.h"
#include "engine/core/Time.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Canvas.h"
#include "engine/input/Button.h"
#include "rules/helpers/LocationExtension.h"
#include "rules/installation/Installation.h"
#include "services/analytics/AnalyticsManager.h"
#include "services/backend/RecoveryView.h"
#include "settings/PermissionsView.h"
#include "story/StoryManager.h"
#include "tutorial/TutorialHand.h"
#include "ui/dialogs/DialogCanvas.h"
#include "ui/dialogs/GameNavigation.h"
#include "ui/dials/AnyDialView.h"
#include "ui/dials/DialHandles.h"
#include "ui/game/Game.h"
#include "ui/messages/ToastItem.h"
#include "ui/messages/ToastView.h"
#include "ui/views/GameMember.h"

namespace ThornwakeIsland
{

using namespace Engine;
using Data::Collection;
using Data::Installation;

static constexpr int Over = 1000;

void TutorialView::OnCreate()
{
    gates = instance = this;
    skipButton->SetActive(false);
    Collection::OnBeforeLoaded.Add(this, &TutorialView::Forget); // its places belong to that game
}

bool TutorialView::IsActive() const
{
    return IsOffered && Installation::IsGameDataLoaded() && Collection::Tutorial()->Enabled;
}

bool TutorialView::IsSpeaking() const
{
    return hand->IsSpeaking();
}

void TutorialView::Insist()
{
    if (instance) instance->hand->Insist();
}

void TutorialView::Forget()
{
    if (current) current->End();
    current = nullptr;
}

// A player who has found the ridge needs no hand any more, however they got there.
bool TutorialView::IsRidgeFound() const
{
    return Logic::LocationExtension::IsFound(Collection::GetObject<Data::Explore>("explore_ridge"));
}

void TutorialView::Process()
{
    static bool isPermissionAsked = false; // once a run
    Data::Tutorial& record = *Collection::Tutorial();
    if (!record.Enabled)
    {
        if (current) EndTutorial(); // newer content has ended it
        if (!std::exchange(isPermissionAsked, true)) PermissionsView::Check();
        return;
    }
    if (!IsOffered || IsRidgeFound()) return EndTutorial();
    if (record.Index >= int(list.size()))
    {
        if (record.Index != Over) Log::Warn("the tutorial ends: it has no step " + std::to_string(record.Index));
        return EndTutorial();
    }

    int index = std::max(record.Index, 0);
    for (;; ++index)
    {
        if (index == int(list.size())) return EndTutorial();
        bool hasRun = current != nullptr;
        if (!hasRun) current = list[size_t(index)]();
        if (!current->CheckEndCondition())
        {
            record.Index = index;
            if (hasRun) return;
            break;
        }
        Forget();
        if (hasRun) AnalyticsManager::TutorialStep("step", std::to_string(index + 1), index + 1, index + 1 == int(list.size()));
    }
    current->Begin();
    begun = Time::Now();
    AnalyticsManager::TutorialStepBegins("step", index + 1);
    skipButton->SetActive(true);
    OnTutorialUpdate.Raise();
}

void TutorialView::Cancel(bool force)
{
    constexpr int Taps = 4, TapsToGo = 30712; // so that players don't skip it by mistake
    if (ToastView::instance)                  // the last count is over
        for (ToastItem* told : ToastView::instance->Object->AllBelow<ToastItem>()) told->Remove();
    if (++tapCount < Taps && !force) return ToastView::AddToastMessage(Localization::Format(TapsToGo, {std::to_string(Taps - tapCount)}));
    AnalyticsManager::TutorialSkipped("step", Collection::Tutorial()->Index + 1);
    EndTutorial();
}

void TutorialView::EndTutorial()
{
    Forget();
    Collection::Tutorial()->Index = Over;
    Collection::Tutorial()->Enabled = false;
    GameMember::ForEachDial([](AnyDialView& dial) { dial.SetUseEmpty(true); });
    skipButton->SetActive(false);
    OnTutorialUpdate.Raise();
}

static bool IsWindow(const Node* open)
{
    return open && open->GetAbove<DialogCanvas>();
}

// What closes it: the handle of a dial, or its key where the handle has left the screen; the last button of a window, which is its ✕ or
// says no. The shop has none, as steps lead through it.
static const Node* WayOut(const Node& open)
{
    if (const AnyDialView* dial = open.Get<AnyDialView>())
    {
        const Node* close = open.Find("top bar/close");
        return close ? close : dial->HandleView()->AnimationTarget();
    }
    const Node* last = nullptr;
    if (IsWindow(&open))
        for (const Button* button : open.AllBelow<Button>())
            if (button->Object->IsShown()) last = button->Object;
    return last;
}

// A player who has looked around at a dial or a window for a while, and isn't led there, is led back.
const Node* TutorialView::WayBack()
{
    constexpr double LongEnough = 12;
    Node* open = GameNavigation::Highest();
    if (open != looking) lookingFrom = Time::Now();
    looking = open;
    const Node* way = open && Time::Now() - lookingFrom > LongEnough ? WayOut(*open) : nullptr;
    return way && way->IsShown() ? way : nullptr;
}

// After everything has moved, so that the hand points to where things are now. A story that is about to begin comes first, and nothing
// is shown beneath a window.
void TutorialView::OnLateFrame()
{
    Camera* eye = Game::Instance()->dialogCanvas->Eye(); // dials have cameras of their own, which move aside
    for (Node* layer : {Object, hand->Object->Parent()})
    {
        layer->GetAbove<Canvas>()->View = eye;
        layer->SetWorldPosition(eye->Object->WorldPosition());
    }
    bool isAsked = RecoveryView::IsShown(); // which of two games is to go on
    bool isTime = current && Game::IsReady() && !StoryManager::HasStoryies() && !isAsked;
    skipButton->SetActive(current && !isAsked);
    const Node* back = current ? WayBack() : nullptr;
    const bool hasHint = isTime && !IsWindow(looking.Get()) && Time::Now() - begun >= current->showDelay;
    TutorialHint hint = hasHint ? current->Hint() : TutorialHint{};
    hand->Show(isTime && !hint.At ? TutorialHint{back} : hint);
}

}
