#include "shell/game/Game.h"

#include "content/language/Localization.h"
#include "content/records/game/Tutorial.h"
#include "content/records/items/Item.h"
#include "content/records/people/Person.h"
#include "content/store/Collection.h"
#include "engine/core/Log.h"
#include "engine/core/Scenes.h"
#include "engine/core/Time.h"
#include "engine/device/App.h"
#include "engine/device/Clocks.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Screen.h"
#include "engine/input/Keys.h"
#include "engine/sound/Sound.h"
#include "island/people/PeopleView.h"
#include "island/people/PersonView.h"
#include "rules/helpers/ItemExtension.h"
#include "rules/managers/LaborManager.h"
#include "rules/work/Hourglass.h"
#include "services/ads/AdsManager.h"
#include "services/analytics/AnalyticsManager.h"
#include "services/backend/BackendConnection.h"
#include "services/reminders/Notifications.h"
#include "services/social/SocialManager.h"
#include "shell/game/SaveListeners.h"
#include "shell/start/FetchedGame.h"
#include "shell/start/Loader.h"
#include "shell/start/Reload.h"
#include "shell/start/StartOver.h"
#include "tutorial/TutorialView.h"
#include "ui/device/AudioUtil.h"
#include "ui/dialogs/DialogCanvas.h"
#include "ui/dialogs/GameNavigation.h"
#include "ui/dials/AnyDialView.h"
#include "ui/dials/DialHandles.h"
#include "ui/motion/AnimationSequence.h"
#include "ui/widgets/CampViewReminderController.h"
#include "ui/widgets/ResourceListView.h"

#include <algorithm>

namespace ThornwakeIsland
{

using namespace Engine;
using Data::Collection;
namespace Hourglass = Data::Hourglass;

Node* Game::MainView()
{
    return instance ? instance->main : nullptr;
}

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
    return instance && instance->saving.IsSaving();
}

void Game::ScheduleAutoSave()
{
    if (instance) instance->saving.Schedule();
}

// ---- Coming and going ----

void Game::OnCreate()
{
    instance = this;
    Localization::Init();
    App::Quitting.Add(this, &Game::Save);
    ListenToRules();
    WatchNetwork(true);
}

// Who plays needs none.
static void ForgetReminders()
{
    Log::Guard("forgetting reminders", nullptr,
               []
               {
                   Notifications::CancelScheduledNotifications();
                   Notifications::ClearDeliveredNotifications();
               });
}

void Game::Begin()
{
    GameMember::InitAll();
    Log::Guard("the channel of reminders", nullptr, &Notifications::Init);
    ForgetReminders();
    Load();
    if (ThornwakeIsland::PeopleView* people = PeopleView())
    {
        drag.ListenTo(*people);
        people->OnPeopleCleared.Add(this, &Game::OnPeopleCleared);
        people->Group().OnChange.Add(this, &Game::OnPeopleGroupChange);
    }
    arePeopleAssigned = ArePeopleAssigned();
    GameNavigation::onBack.Add(this, &Game::OnNavigation);
    Collection::OnBeforeLoaded.Add(this, &Game::Unload);
    Collection::OnAfterLoaded.Add(this, &Game::Load);
    Run(BeginMusic());
    isLoaded = true;
}

// When the announcement of the loading screen is over, and the last note of how it all began.
Routine Game::BeginMusic()
{
    co_await While([] { return Sound::IsPlaying("title") || Sound::IsPlaying("intro_end"); });
    AudioUtil::SetMusic(AudioUtil::DEFAULT);
}

void Game::Load()
{
    AnalyticsManager::GameId.Set(Collection::GameData()->UID.Value());
    GameMember::LoadAll();
    Run(serverTimeEnforcer, WaitForServerTime());
}

// Until the next game is there, nothing of the present one goes on.
void Game::Unload()
{
    StandStill();
    SaveListeners::Forget();
    AnimationSequence::KillAll();
    GameMember::ForEachDial([](AnyDialView& dial) { dial.Close(); }); // the back key will know of none that is open
    GameNavigation::Unload();
    GameMember::UnloadAll();
}

void Game::StandStill()
{
    isReady = isTimeAwayPaid = false;
    serverTimeEnforcer.Stop();
    updateSeconds.Stop();
}

void Game::OnPause(bool paused)
{
    if (paused)
        Save(); // while the clock is still right
    else
        ForgetReminders();
    isPaused = paused;
    WatchNetwork(!paused);
    Hourglass::Invalidate(); // also when it is back: a late answer may have set it meanwhile
    if (paused)
        StandStill();
    else if (isLoaded)
        Run(serverTimeEnforcer, WaitForServerTime());
}

// A paused game is saved already, and its clock has been taken from it.
void Game::Save()
{
    if (isPaused) return;
    Log::Guard("planning reminders", nullptr, &Notifications::RegisterNotifications);
    if (auto* backend = SocialManager::GetConnection<BackendConnection>())
        backend->ForceSaveGame(); // the player may go on on another device
    saving.SaveNow();
}

bool Game::ReloadWithGame(std::string bytes)
{
    if (!instance || !instance->saving.Replace(std::move(bytes))) return false;
    FetchedGame::Expect();
    instance->Leave();
    return true;
}

// Another game follows. This one doesn't go on, not even when the program was put away meanwhile.
void Game::Leave()
{
    StandStill();
    isLoaded = false;
    Hourglass::Invalidate(); // it is moved by what the next game has saved
    Run(ReloadScene());
}

void Game::ResetProgress(Action<bool> then)
{
    if (instance && instance->saving.End()) instance->Run(instance->StartAgain(std::move(then)));
}

// A cloud that doesn't answer keeps nobody. If it still has the old game later, the new island's player is asked about it.
Routine Game::StartAgain(Action<bool> then)
{
    constexpr double Longest = 10;
    auto isCloudEmpty = std::make_shared<std::optional<bool>>();
    auto* backend = SocialManager::GetConnection<BackendConnection>();
    backend ? backend->DeleteAll([=](bool isDone) { *isCloudEmpty = isDone; }) : void(*isCloudEmpty = false);
    co_await Until([=, end = Time::RealNow() + Longest] { return isCloudEmpty->has_value() || Time::RealNow() > end; });
    then(isCloudEmpty->value_or(false));
    StartOver::Begin();
    Leave();
}

Routine Game::ReloadScene()
{
    co_await Until([load = Scenes::Load(Reload::RELOAD_SCENE)] { return load.IsDone(); });
    Reload::GetInstance()->UnloadAndReload();
}

void Game::OnDestroy()
{
    SaveListeners::Forget();
    GameNavigation::Destroy();
}

// ---- The clock ----

void Game::WatchNetwork(bool on)
{
    Hourglass::onInternetReachabiliyChange.RemoveAll(this);
    if (on) Hourglass::onInternetReachabiliyChange.Add(this, &Game::HandleInternetReachability);
}

// The clock has withdrawn the time.
void Game::HandleInternetReachability()
{
    if (serverTimeEnforcer.IsRunning() && Hourglass::CanCheck()) return;
    if (auto* backend = SocialManager::GetConnection<BackendConnection>()) backend->OnSocialLogin(); // the last one may have failed
    Run(serverTimeEnforcer, WaitForServerTime());
    OnGameChanged.Raise(false);
}

// From the server, when it answers soon enough. A later answer sets the clock while the game runs.
Routine Game::WaitForServerTime()
{
    co_await Until(&Game::IsLoaded);
    constexpr double Longest = 4;
    auto isOver = [end = Time::RealNow() + Longest] { return Hourglass::IsChecked() || Time::RealNow() > end; };
    auto* backend = SocialManager::GetConnection<BackendConnection>();
    if (backend && backend->IsConnected() && Hourglass::CanCheck())
    {
        co_await Until([=] { return backend->IsLoggedIn() || isOver(); });
        if (!Hourglass::IsEnforced()) backend->GetTime();
        co_await Until(isOver);
    }
    if (!Hourglass::IsChecked()) Hourglass::EnforceServerTime(false, Clocks::UtcNow());
    ContinueGame();
}

void Game::ContinueGame()
{
    Logic::Work::InitLabor();
    Run(updateSeconds, UpdateSeconds());
    isReady = true;
    FetchedGame::Pass();
    OnGameChanged.Raise(true);
    if (!IsTutorialActive()) GameMember::ForEachDial([](AnyDialView& dial) { dial.SetUseEmpty(true); });
    Refresh();
    if (IsTutorialActive()) TutorialView::instance->Process(); // hides what newcomers don't need yet, before anybody sees it
    Loader::Hide();
    Log::Info("the game is ready");
}

// ---- While it is played ----

void Game::OnFrame()
{
    if (!isLoaded) return;
    Hourglass::Tick();
    if (!isReady) return;
    if (TutorialView::instance) TutorialView::instance->Process();
    if (Hourglass::IsChecked()) saving.Step();
    if (Keys::WentDown(Key::Back)) GameNavigation::Back();
}

bool Game::CheckIsReady() const
{
    return isReady && !saving.IsSaving() && Hourglass::IsChecked();
}

Routine Game::UpdateSeconds()
{
    co_await Until([this] { return CheckIsReady(); });
    if (!isTimeAwayPaid) co_await Logic::LaborManager::Instance()->TriggerOfflineProduction();
    isTimeAwayPaid = true;
    for (;;)
    {
        co_await Until([this] { return CheckIsReady(); });
        Tick();
        co_await Wait(1);
    }
}

void Game::Tick()
{
    if (!CheckIsReady() || !isTimeAwayPaid) return;
    bool isSending = std::exchange(arePeopleAssigned, false);
    if (isSending) Logic::Work::SendAll();
    Logic::Work::Tick();
    if (!isSending) return;
    saving.Schedule();
    if (!IsTutorialActive()) AdsManager::ShowInterstitialVideo("Interstitial on Send task");
}

// ---- What rules tell ----

void Game::ListenToRules()
{
    Localization::OnUpdate.Add(this,
                               []
                               {
                                   if (IsReady()) Refresh();
                               });
    Logic::ItemExtension::OnChange.Add(this,
                                       [](const Logic::StockChange& change)
                                       {
                                           if (!IsReady()) return;
                                           if (auto* stocks = ResourcesView()) stocks->Refresh(As<Data::Resource>(change.Item));
                                           RefreshPrices();
                                       });
    Logic::LocationManager<Data::Explore>::OnAfterWork.Add(this, &Game::OnWorkDone);
    Logic::LocationManager<Data::Forage>::OnAfterWork.Add(this, &Game::OnWorkDone);
    Logic::LocationManager<Data::Build>::OnAfterWork.Add(this, &Game::OnWorkDone);
    Logic::LocationManager<Data::Rehab>::OnAfterWork.Add(this, &Game::OnWorkDone);
}

void Game::OnWorkDone()
{
    Run(RefreshPeople());
    ScheduleAutoSave();
}

// Once they are back.
Routine Game::RefreshPeople()
{
    co_await EndOfFrame();
    co_await NextFrame();
    GameMember::Redraw(Place::PeopleView);
}

// ---- People ----

bool Game::ArePeopleAssigned()
{
    if (!PeopleView() || PeopleView()->Total()) return false;
    return std::ranges::any_of(Collection::Assignments(), [](const Data::Assignment* work)
                               { return work->Type == Data::AssignmentType::Duration && work->State != Data::AssignmentState::Working; });
}

void Game::OnPeopleGroupChange(const Data::GroupChange<Data::Person>& change)
{
    if (!change.Removed.empty() && ArePeopleAssigned()) arePeopleAssigned = true;
}

// The last one has left: work begins at once, not at the next second.
void Game::OnPeopleCleared()
{
    campViewReminderController->ShowReminder();
    Tick();
}

// Going back with nothing open leaves the game.
void Game::OnNavigation(Node* view)
{
    if (!view) App::Quit();
    PersonView* card = PeopleView() ? PeopleView()->CurrentView() : nullptr;
    if (card && !GameNavigation::Count()) card->Refresh(); // it waited with its news until somebody would look
}

// ---- What others ask for ----

void Game::Refresh()
{
    GameMember::RefreshAll();
}

void Game::RefreshPrices()
{
    GameMember::ForEachDial([](AnyDialView& dial) { dial.IsOpen() ? dial.Refresh() : dial.HandleView()->Refresh(); });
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
        if (Is<Data::Person>(target)) addAll({Place::PeopleView, Place::RehabView, Place::ShopView});
        if (Is<Data::Item>(target))
            addAll({Place::BuildView, Place::ExploreView,
                    Is<Data::Resource>(target) ? Place::ResourcesView
                    : Is<Data::Part>(target)   ? Place::PartsView
                                               : Place::ForageView});
    }
    return views;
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
    GameMember::ForEachDial([](AnyDialView& dial) { dial.UpdateStatePublic(); });
    on ? campViewReminderController->MoveDown() : campViewReminderController->MoveUp();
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
    bool isAnybodyFree = PeopleView() && PeopleView()->Total();
    bool show = instance->campViewEnabled || isAnybodyFree;
    if (!show && !forceToggle) return;
    instance->SetCampView(!show);
    instance->closeCampViewButton->SetActive(!show);
}

void Game::HideCampViewReminder(int count)
{
    if (instance && count != 0) instance->campViewReminderController->HideReminder();
}

// ---- Gates ----

bool Game::IsTutorialActive()
{
    return TutorialView::instance && TutorialView::IsOffered && Collection::IsGameDataLoaded && Collection::Tutorial()->Enabled;
}

bool Game::TutorialCanSelect(std::string_view id)
{
    return !IsTutorialActive() || TutorialView::instance->CanSelect(id);
}

bool Game::TutorialCanOpen(std::string_view id)
{
    return !IsTutorialActive() || TutorialView::instance->CanOpen(id);
}

bool Game::TutorialCanDeploy(const Data::Location* location, const Data::Person* person)
{
    return !IsTutorialActive() || TutorialView::instance->CanDeploy(location, person);
}

bool Game::TutorialCanUse(std::string_view id)
{
    return !IsTutorialActive() || TutorialView::instance->CanUse(id);
}

bool Game::TutorialMustSelectInGroup(std::string_view group)
{
    return IsTutorialActive() && TutorialView::instance->MustSelectInGroup(group);
}

}
