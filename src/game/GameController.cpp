#include "game/GameController.h"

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
#include "engine/input/Keys.h"
#include "engine/input/Touches.h"
#include "engine/sound/Sound.h"
#include "garden/board/pool/Pooler.h"
#include "island/people/PeopleView.h"
#include "island/people/PersonView.h"
#include "rules/helpers/ItemExtension.h"
#include "rules/managers/LaborManager.h"
#include "rules/work/Hourglass.h"
#include "services/ads/AdsManager.h"
#include "services/analytics/AnalyticsManager.h"
#include "services/backend/BackendConnection.h"
#include "services/backend/FetchedGame.h"
#include "services/backend/SaveListeners.h"
#include "services/backend/TouchCounter.h"
#include "services/reminders/Notifications.h"
#include "services/social/SocialManager.h"
#include "shell/Loader.h"
#include "shell/Reload.h"
#include "shell/StartOver.h"
#include "shop/ResourceListView.h"
#include "tutorial/TutorialView.h"
#include "ui/device/AudioUtil.h"
#include "ui/dialogs/DialogCanvas.h"
#include "ui/dialogs/GameNavigation.h"
#include "ui/dials/AnyDialView.h"
#include "ui/dials/DialHandles.h"
#include "ui/messages/ToastView.h"
#include "ui/motion/AnimationSequence.h"
#include "ui/views/GameMember.h"
#include "ui/widgets/CampViewReminderController.h"

#include <algorithm>
#include <utility>

namespace ThornwakeIsland
{

using namespace Engine;
using Data::Collection;
namespace Hourglass = Data::Hourglass;

// ---- Coming and going ----

void GameController::OnCreate()
{
    Game::OnCreate();
    App::FrameRate = 60; // the intro may have had fewer
    Localization::Init();
    App::Quitting.Add(this, &GameController::Save);
    ListenToRules();
    WatchNetwork(true);
}

// Players who are here need no reminders.
static void ForgetReminders()
{
    Log::Guard("forgetting reminders", nullptr,
               []
               {
                   Notifications::CancelScheduledNotifications();
                   Notifications::ClearDeliveredNotifications();
               });
}

void GameController::Begin()
{
    GameMember::InitAll();
    Log::Guard("the channel of reminders", nullptr, &Notifications::Init);
    ForgetReminders();
    Load();
    if (PeopleView* people = GameMember::Find<PeopleView>())
    {
        drag.ListenTo(*people);
        people->OnPeopleCleared.Add(this, &GameController::OnPeopleCleared);
        people->Group().OnChange.Add(this, &GameController::OnPeopleGroupChange);
    }
    arePeopleAssigned = ArePeopleAssigned();
    GameNavigation::onBack.Add(this, &GameController::OnNavigation);
    Collection::OnBeforeLoaded.Add(this, &GameController::Unload);
    Collection::OnAfterLoaded.Add(this, &GameController::Load);
    Run(BeginMusic());
    isLoaded = true;
}

// Waits until the title's sound, or the last one of the intro, is over.
Routine GameController::BeginMusic()
{
    co_await While([] { return Sound::IsPlaying("title") || Sound::IsPlaying("intro_end"); });
    if (!Gardens::Pooler::instance) AudioUtil::SetMusic(AudioUtil::DEFAULT); // a garden that is open by then has its own
}

void GameController::Load()
{
    AnalyticsManager::GameId.Set(Collection::GameData()->UID.Value());
    GameMember::LoadAll();
    Run(serverTimeEnforcer, WaitForServerTime());
}

// Until the next game is there, nothing of the present one goes on.
void GameController::Unload()
{
    StandStill();
    SaveListeners::Forget();
    AnimationSequence::KillAll();
    GameMember::ForEachDial([](AnyDialView& dial) { dial.Close(); }); // the back key will know of none that is open
    GameNavigation::Unload();
    GameMember::UnloadAll();
}

void GameController::StandStill()
{
    isReady = isTimeAwayPaid = false;
    serverTimeEnforcer.Stop();
    updateSeconds.Stop();
}

void GameController::OnPause(bool paused)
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
void GameController::Save()
{
    if (isPaused) return;
    Log::Guard("planning reminders", nullptr, &Notifications::RegisterNotifications);
    if (TouchCounter::instance) TouchCounter::instance->OnLeave();
    saving.SaveNow();
}

bool GameController::GoOnWith(std::string bytes)
{
    if (!saving.Replace(std::move(bytes))) return false;
    FetchedGame::Expect();
    Leave();
    return true;
}

// Another game follows. This one doesn't go on, not even when the program was put away meanwhile.
void GameController::Leave()
{
    StandStill();
    isLoaded = false;
    Hourglass::Invalidate(); // the next game has saved how far its own clock was moved
    Run(ReloadScene());
}

void GameController::StartAgain(Action<bool> then)
{
    if (saving.End()) Run(EmptyTheCloud(std::move(then)));
}

// Waits 10 seconds at most for the cloud. If it still has the old game later, the player is asked about that then.
Routine GameController::EmptyTheCloud(Action<bool> then)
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

Routine GameController::ReloadScene()
{
    co_await Until([load = Scenes::Load(Reload::RELOAD_SCENE)] { return load.IsDone(); });
    Reload::GetInstance()->UnloadAndReload();
}

void GameController::OnDestroy()
{
    SaveListeners::Forget();
    GameNavigation::Destroy();
}

// ---- The clock ----

void GameController::WatchNetwork(bool on)
{
    Hourglass::onInternetReachabiliyChange.RemoveAll(this);
    if (on) Hourglass::onInternetReachabiliyChange.Add(this, &GameController::HandleInternetReachability);
}

// The network came or went, and the clock has withdrawn the time.
void GameController::HandleInternetReachability()
{
    if (serverTimeEnforcer.IsRunning() && Hourglass::CanCheck()) return;
    if (auto* backend = SocialManager::GetConnection<BackendConnection>()) backend->OnSocialLogin(); // the last one may have failed
    Run(serverTimeEnforcer, WaitForServerTime());
    OnGameChanged.Raise(false);
}

// Takes the time from the server if that answers within 4 seconds, or else from the device. A later
// answer sets the clock while the game runs.
Routine GameController::WaitForServerTime()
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

void GameController::ContinueGame()
{
    Logic::Work::InitLabor();
    Run(updateSeconds, UpdateSeconds());
    isReady = true;
    FetchedGame::Pass();
    OnGameChanged.Raise(true);
    if (!IsTutorialActive()) GameMember::ForEachDial([](AnyDialView& dial) { dial.SetUseEmpty(true); });
    Refresh();
    if (IsTutorialActive()) TutorialView::instance->Process(); // hides what newcomers don't need yet, before they see it
    Loader::Hide();
    Log::Info("the game is ready");
}

// ---- While it is played ----

void GameController::OnFrame()
{
    if (!isLoaded) return;
    Hourglass::Tick();
    if (!isReady) return;
    if (TutorialView::instance) TutorialView::instance->Process();
    if (Hourglass::IsChecked()) saving.Step();
    const bool isCovered = GameNavigation::Count();
    if (std::exchange(wasCovered, isCovered) && !isCovered) ShowNewsOfTopCard();
    if (isCovered || !Touches().empty()) leavesUntil = 0; // the player goes on: next time they are asked anew
    if (Keys::WentDown(Key::Back)) GameNavigation::Back();
}

bool GameController::CheckIsReady() const
{
    return isReady && !saving.IsSaving() && Hourglass::IsChecked();
}

Routine GameController::UpdateSeconds()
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

void GameController::Tick()
{
    if (!CheckIsReady() || !isTimeAwayPaid) return;
    bool isSending = std::exchange(arePeopleAssigned, false);
    if (isSending)
    {
        Log::Info("Try to send people");
        Logic::Work::SendAll();
    }
    Logic::Work::Tick();
    if (!isSending) return;
    saving.Schedule();
    if (IsTutorialActive()) return;
    Log::Info("Try to show interstitial ad");
    AdsManager::ShowInterstitialVideo("Interstitial on Send task");
}

// ---- What rules tell ----

void GameController::ListenToRules()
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
                                           if (auto* stocks = GameMember::Find<ResourceListView>())
                                               stocks->Refresh(As<Data::Resource>(change.Item));
                                           RefreshPrices();
                                       });
    Logic::LocationManager<Data::Explore>::OnAfterWork.Add(this, &GameController::OnWorkDone);
    Logic::LocationManager<Data::Forage>::OnAfterWork.Add(this, &GameController::OnWorkDone);
    Logic::LocationManager<Data::Build>::OnAfterWork.Add(this, &GameController::OnWorkDone);
    Logic::LocationManager<Data::Rehab>::OnAfterWork.Add(this, &GameController::OnWorkDone);
}

void GameController::OnWorkDone()
{
    Run(RefreshPeople());
    ScheduleAutoSave();
}

// Waits until people are back.
Routine GameController::RefreshPeople()
{
    co_await EndOfFrame();
    co_await NextFrame();
    GameMember::Redraw(Place::PeopleView);
}

// ---- People ----

bool GameController::IsAnybodyFree() const
{
    const PeopleView* people = GameMember::Find<PeopleView>();
    return people && people->Total();
}

bool GameController::ArePeopleAssigned()
{
    if (!GameMember::Find<PeopleView>() || GameMember::Find<PeopleView>()->Total()) return false;
    return std::ranges::any_of(Collection::Assignments(), [](const Data::Assignment* work)
                               { return work->Type == Data::AssignmentType::Duration && work->State != Data::AssignmentState::Working; });
}

void GameController::OnPeopleGroupChange(const Data::GroupChange<Data::Person>& change)
{
    if (!change.Removed.empty() && ArePeopleAssigned()) arePeopleAssigned = true;
}

// The last one has left: work begins at once, not at the next second.
void GameController::OnPeopleCleared()
{
    campViewReminderController->ShowReminder();
    Tick();
}

// The card has kept its news until the player would see them: now, whatever closed the last window.
void GameController::ShowNewsOfTopCard()
{
    PersonView* card = GameMember::Find<PeopleView>() ? GameMember::Find<PeopleView>()->CurrentView() : nullptr;
    if (card) card->Refresh();
}

// Going back with nothing open ends a look around the camp, or else the game.
void GameController::OnNavigation(Node* view)
{
    if (!view && closeCampViewButton->IsActive())
        ToggleHandles(true);
    else if (!view && MeansToLeave())
        App::Quit();
}

// On a desktop Escape is often pressed once too often, so it has to be pressed twice.
bool GameController::MeansToLeave()
{
    constexpr float Seconds = 4;
    constexpr int PressAgain = 30856;
    if (!Keys::WentDown(Key::Escape) || Time::RealNow() < leavesUntil) return true;
    leavesUntil = Time::RealNow() + Seconds;
    ToastView::AddToastAside(Localization::Get(PressAgain), Seconds, [self = Ref(this)] { return !self || !self->leavesUntil; });
    return false;
}

void GameController::RefreshPrices()
{
    GameMember::ForEachDial([](AnyDialView& dial) { dial.IsOpen() ? dial.Refresh() : dial.HandleView()->Refresh(); });
}

}
