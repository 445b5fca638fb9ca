#include "tutorial/TutorialView.h"

#include "content/language/Localization.h"
#include "content/records/game/Tutorial.h"
#include "content/records/places/Explore.h"
#include "content/store/Collection.h"
#include "engine/core/Log.h"
#include "engine/core/Time.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Canvas.h"
#include "rules/helpers/LocationExtension.h"
#include "rules/installation/Installation.h"
#include "services/analytics/AnalyticsManager.h"
#include "services/backend/RecoveryView.h"
#include "settings/PermissionsView.h"
#include "story/StoryManager.h"
#include "tutorial/TutorialHand.h"
#include "ui/dials/AnyDialView.h"
#include "ui/dials/DialHandles.h"
#include "ui/game/Game.h"
#include "ui/messages/ToastItem.h"
#include "ui/messages/ToastView.h"
#include "ui/views/GameMember.h"

namespace ThornwakeIsland
{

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
        if (record.Index != Over) Engine::Log::Warn("the tutorial ends: it has no step " + std::to_string(record.Index));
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

// A player who has looked around at a dial for a while, and isn't led there, is led back.
TutorialHint TutorialView::WayBack()
{
    constexpr double LongEnough = 12;
    const Engine::Node* handle = nullptr;
    GameMember::ForEachDial(
        [&](AnyDialView& dial)
        {
            if (!dial.IsOpen()) return;
            const Engine::Node* close = dial.Object->Find("top bar/close"); // the buildings' handle leaves the screen
            handle = close ? close : dial.HandleView()->AnimationTarget();
        });
    if (!handle) lookingFrom = Engine::Time::Now();
    bool isLed = handle && handle->IsShown() && Engine::Time::Now() - lookingFrom > LongEnough;
    return {isLed ? handle : nullptr, false, 0};
}

// After everything has moved, so that the hand points to where things are now. A story that is about to begin comes first.
void TutorialView::OnLateFrame()
{
    Engine::Camera* eye = Game::CurrentCamera(); // dials have cameras of their own, which move aside
    Object->GetAbove<Engine::Canvas>()->View = eye;
    Object->SetWorldPosition(eye->Object->WorldPosition());
    bool isAsked = RecoveryView::IsShown(); // which of two games is to go on
    bool isTime = current && Game::IsReady() && !StoryManager::HasStoryies() && !isAsked;
    skipButton->SetActive(current && !isAsked);
    TutorialHint back = WayBack(), hint = isTime ? current->Hint() : TutorialHint{};
    hand->Show(isTime && !hint.At ? back : hint);
}

}
