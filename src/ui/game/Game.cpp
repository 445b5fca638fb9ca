#include "ui/game/Game.h"

#include "content/records/items/Item.h"
#include "content/records/people/Person.h"
#include "content/records/recipes/ShopItem.h"
#include "engine/device/Clocks.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Screen.h"
#include "rules/work/Hourglass.h"
#include "ui/dialogs/DialogCanvas.h"
#include "ui/dialogs/GameNavigation.h"
#include "ui/dials/AnyDialView.h"
#include "ui/game/TutorialGates.h"
#include "ui/views/GameMember.h"
#include "ui/widgets/CampViewReminderController.h"

#include <algorithm>

namespace ThornwakeIsland
{

using namespace Engine;

bool Game::IsLoaded()
{
    return instance && instance->isLoaded;
}

bool Game::IsReady()
{
    return IsLoaded() && instance->isReady;
}

bool Game::IsSaving()
{
    return instance && instance->IsBeingSaved();
}

// ---- What others ask for ----

void Game::Refresh()
{
    GameMember::RefreshAll();
}

void Game::ScheduleAutoSave()
{
    if (instance) instance->SaveSoon();
}

bool Game::ReloadWithGame(std::string bytes)
{
    return instance && instance->GoOnWith(std::move(bytes));
}

void Game::ResetProgress(Action<bool> then)
{
    if (instance) instance->StartAgain(std::move(then));
}

std::vector<BasicView*> Game::GetGroupsToBeRefreshed(const std::vector<Data::Base*>& targets)
{
    std::vector<BasicView*> views;
    auto add = [&](BasicView* view)
    {
        if (view && !std::ranges::count(views, view)) views.push_back(view);
    };
    auto addAll = [&](std::initializer_list<Place> places)
    {
        for (Place place : places) add(GameMember::ViewAt(place));
    };
    for (const Data::Base* target : targets)
    {
        add(GameMember::DialAt(Logic::DialOf(target)));
        if (Is<Data::ShopItem>(target)) add(GameMember::ViewAt(Place::ShopView));
        if (Is<Data::Person>(target)) addAll({Place::PeopleView, Place::RehabView, Place::ShopView});
        if (Is<Data::Item>(target))
            addAll({Place::BuildView, Place::ExploreView,
                    Is<Data::Resource>(target) ? Place::ResourcesView
                    : Is<Data::Part>(target)   ? Place::PartsView
                                               : Place::ForageView});
    }
    return views;
}

void Game::IgnoreServerTime()
{
    Data::Hourglass::EnforceServerTime(true, Clocks::UtcNow());
    OnGameChanged.Raise(true);
}

void Game::TestNavigation()
{
    GameNavigation::Back();
}

// ---- What is looked at ----

Node* Game::MainView()
{
    return instance ? instance->main : nullptr;
}

Routine Game::CloseToMain()
{
    GameMember::ForEachDial(
        [](AnyDialView& dial)
        {
            if (dial.IsOpen()) dial.Close();
        });
    co_await Wait(0.4f);
}

Camera* Game::CurrentCamera()
{
    if (!instance) return Camera::Main();
    return instance->currentCamera ? instance->currentCamera : instance->mainCamera;
}

void Game::SetCurrentCamera(Camera* camera)
{
    if (!instance) return;
    CurrentCamera()->SetEnabled(false);
    instance->currentCamera = camera;
    CurrentCamera()->SetEnabled(true);
    instance->dialogCanvas->UpdateVisibility();
}

float Game::viewScaleCorrection()
{
    if (!instance) return 1;
    float ratio = Screen::PixelSize().X / instance->main->Size().X;
    return std::max(Round(ratio), 1.0f) / ratio;
}

// ---- The camp without handles ----

bool Game::CampViewEnabled()
{
    return instance && instance->campViewEnabled;
}

void Game::SetCampView(bool on)
{
    campViewEnabled = on;
    if (!on) closeCampViewButton->SetActive(false);
    GameMember::ForEachDial([](AnyDialView& dial) { dial.UpdateStatePublic(); });
    on ? campViewReminderController->MoveDown() : campViewReminderController->MoveUp();
    if (IsAnybodyFree()) campViewReminderController->HideReminder();
}

void Game::HideHandles()
{
    if (instance) instance->SetCampView(true);
}

void Game::ShowHandles()
{
    if (instance) instance->SetCampView(false);
}

void Game::ToggleHandles(bool forceToggle)
{
    if (!instance) return;
    bool show = instance->campViewEnabled || instance->IsAnybodyFree();
    if (!show && !forceToggle) return;
    instance->SetCampView(!show);
    instance->closeCampViewButton->SetActive(!show);
}

void Game::HideCampViewReminder(int count)
{
    if (instance && count != 0) instance->campViewReminderController->HideReminder();
}

// ---- What the tutorial lets a player do ----

static const TutorialGates* Gates()
{
    return TutorialGates::gates && TutorialGates::gates->IsActive() ? TutorialGates::gates.Get() : nullptr;
}

bool Game::IsTutorialActive()
{
    return Gates();
}

bool Game::IsTutorialSpeaking()
{
    return TutorialGates::gates && TutorialGates::gates->IsSpeaking();
}

bool Game::TutorialCanSelect(std::string_view id)
{
    return !Gates() || Gates()->CanSelect(id);
}

bool Game::TutorialCanOpen(std::string_view id)
{
    return !Gates() || Gates()->CanOpen(id);
}

bool Game::TutorialCanDeploy(const Data::Location* location, const Data::Person* person)
{
    return !Gates() || Gates()->CanDeploy(location, person);
}

bool Game::TutorialCanUse(std::string_view id)
{
    return !Gates() || Gates()->CanUse(id);
}

bool Game::TutorialMustSelectInGroup(std::string_view group)
{
    return Gates() && Gates()->MustSelectInGroup(group);
}

}
