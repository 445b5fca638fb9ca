#include "events/pirates/PirateManager.h"

#include "content/language/Localization.h"
#include "content/reading/Json.h"
#include "content/records/Duration.h"
#include "content/records/game/World.h"
#include "content/records/places/Build.h"
#include "content/records/places/Explore.h"
#include "content/records/recipes/Story.h"
#include "content/store/Collection.h"
#include "content/store/KeptRecord.h"
#include "engine/core/Log.h"
#include "engine/draw/pictures/Sprites.h"
#include "events/pirates/BetChallenge.h"
#include "events/pirates/FightChallenge.h"
#include "events/pirates/GrindChallenge.h"
#include "events/pirates/PirateReminders.h"
#include "events/pirates/PirateRewardStory.h"
#include "island/map/ExploreMapView.h"
#include "island/map/MapVisitor.h"
#include "rules/helpers/LocationExtension.h"
#include "rules/helpers/LockExtension.h"
#include "rules/installation/Installation.h"
#include "rules/managers/ExploreManager.h"
#include "rules/pirates/PirateReward.h"
#include "rules/pirates/Pirates.h"
#include "rules/settings/GlobalSettings.h"
#include "rules/work/Hourglass.h"
#include "rules/work/Work.h"
#include "services/backend/BackendConnection.h"
#include "services/social/SocialManager.h"
#include "story/StoryBook.h"
#include "story/StoryChoice.h"
#include "ui/game/Game.h"
#include "ui/text/DisplayUtil.h"
#include "ui/views/GameMember.h"

namespace ThornwakeIsland
{

using namespace Engine;
using namespace Logic;
using Data::Collection;
using Data::Installation;
using Data::Json;
namespace Hourglass = Data::Hourglass;

static constexpr const char* Key = "pirates"; // under which a game keeps how things stand

static Data::Explore* LandingStage()
{
    return Collection::GetObject<Data::Explore>(Pirates::Place);
}

static Data::Build* WashingLine()
{
    return Collection::GetObject<Data::Build>(Pirates::WashingLine);
}

void PirateManager::OnCreate()
{
    instance = this;
    GameMember::Join(Place::Pirates, this);
    GlobalSettings::OnUpdate.Add(this, &PirateManager::UpdateSettings);
    Game::OnGameChanged.Add(this, &PirateManager::Load);
    ExploreManager::OnBeforeWork.Add(this, &PirateManager::OnExplored);
    StoryManager::onChoice.Add(this, &PirateManager::OnChoice);
    StoryManager::AddInteruptable(this,
                                  [this](const StoryBook& book)
                                  {
                                      bool isAway = state.Type == PirateStateType::None || state.Type == PirateStateType::Waiting;
                                      return isAway && book.Location() && book.Location() == LandingStage();
                                  });
    UpdateSettings();
    Notifications::OnPlan.Add(this, [this](Notifications::Agenda& agenda) { RemindOfPirates(state, agenda); });
    MapVisitor::Join(this, {.Uncover = &PirateManager::Uncover,
                            .Describe = [this](const Data::Explore& site, PlaceWords& words) { Describe(site, words); }});
    onStateChange.Add(this, &PirateManager::WriteName);
}

// ---- On the map ----

void PirateManager::Uncover(RevealedArea& seen)
{
    constexpr Vec2 Landing{1665, 668};
    if (Collection::World()->UsePirates)
        seen.AddIsle(Landing, 264);
    else if (!LockExtension::IsLocked(Collection::GetObject(Pirates::OpenedBy)))
        seen.Reach(Landing); // a sign says there what leads to them
}

// The name also tells which of their games is on.
void PirateManager::Describe(const Data::Explore& site, PlaceWords& words) const
{
    constexpr int AtAnchor = 683, Games = 3;
    if (!Is<Data::PirateExplore>(&site)) return;
    words.Picture = Sprites::Get("foraging_ships");
    words.IsEndless = true;
    if (!state.Data) return;
    bool isPlaying = state.Data->seenIntro && state.Data->challengeIndex < Games;
    words.Name += " - " + (isPlaying ? std::to_string(state.Data->challengeIndex + 1) : DisplayUtil::ToUpper(Localization::Get(AtAnchor)));
}

void PirateManager::WriteName()
{
    ExploreMapView* map = GameMember::Find<ExploreMapView>();
    if (map && Is<Data::PirateExplore>(map->handleView->Model())) map->handleView->WriteName();
}

void PirateManager::UpdateSettings()
{
    std::string text = GlobalSettings::GetString("pirateSettings");
    if (text.empty() || text == settingsText) return;
    settingsText = text;
    PirateSettings read;
    if (!Json::Read(text).Into(read)) return Log::Error("when the pirates come can't be read: " + text);
    settings = read;
    const DateTime now = Hourglass::ProjectedNow();
    Log::Info("[PirateSettings] - " + PirateVisit(settings.Visit, now).ToString(now));
}

// ---- Games come and go ----

void PirateManager::Load()
{
    if (!Installation::IsGameDataLoaded()) return;
    Component::Run(running, Run());
    Component::Run(asking, AskForSettings());
}

void PirateManager::Unload()
{
    running.Stop();
    asking.Stop();
    isLoaded = false;
    state = {};
    captain = nullptr;
    challenges = {};
}

void PirateManager::Save()
{
    if (isLoaded) Data::KeptRecord::Write(Key, data);
}

void PirateManager::OnPause(bool isPaused)
{
    if (isPaused) Save();
}

static bool CanAct()
{
    return Game::IsReady() && Hourglass::IsChecked();
}

Routine PirateManager::Run()
{
    co_await Until([] { return CanAct() && LandingStage() && WashingLine(); });
    if (!Collection::World()->UsePirates) co_await WaitForLandingStage();
    if (!isLoaded) LoadData();
    while (true)
    {
        if (CanAct()) Tick();
        co_await Wait(1);
    }
}

// The server may move their visits, also while the game was put away.
Routine PirateManager::AskForSettings()
{
    for (;; co_await Wait(1800))
        if (auto* backend = SocialManager::GetConnection<BackendConnection>()) backend->UpdateTitleData({"pirateSettings"});
}

static bool IsLandingStageFound()
{
    return Hourglass::IsEnforced() && LocationExtension::IsFound(Collection::GetObject<Data::Explore>(Pirates::OpenedBy));
}

Routine PirateManager::WaitForLandingStage()
{
    for (; !IsLandingStageFound(); co_await Wait(1)) onStateChange.Raise(state); // the map tells what has to be found
    Collection::World()->UsePirates = true;
    StoryManager::CreateStory("story_pirates_first_intro", WashingLine(), {}, 0, true);
}

void PirateManager::LoadData()
{
    Data::Explore* place = LandingStage();
    if (LockExtension::IsLocked(place)) LocationExtension::Unlock(place);
    std::vector<std::string_view> buildings(Pirates::Buildings.begin(), Pirates::Buildings.end());
    buildings.push_back(Pirates::WashingLine);
    for (std::string_view id : buildings)
        if (auto* building = Collection::GetObject<Data::Build>(id); LockExtension::IsLocked(building)) LocationExtension::Unlock(building);

    data = {};
    Data::KeptRecord::Read(Key, data);
    if (data.flags.size() < settings.Rewards.Flags.size()) data.flags.resize(settings.Rewards.Flags.size());

    auto put = [this](ChallengeType kind, std::unique_ptr<PirateChallenge> challenge) { challenges[size_t(kind)] = std::move(challenge); };
    auto grimm = std::make_unique<CaptainChallenge>(*this);
    captain = grimm.get();
    put(ChallengeType::CAPTAIN, std::move(grimm));
    put(ChallengeType::GRIND, std::make_unique<GrindChallenge>(*this));
    put(ChallengeType::FIGHT, std::make_unique<FightChallenge>(*this));
    put(ChallengeType::BET, std::make_unique<BetChallenge>(*this));
    isLoaded = true;
    Game::Refresh();
}

void PirateManager::BeginCycle()
{
    for (auto& challenge : challenges) challenge->Destroy();
    PirateCycle::Begin(data, settings);
    Game::ScheduleAutoSave();
}

// ---- Visits ----

void PirateManager::Tick()
{
    if (!isLoaded) return;
    DateTime now = Hourglass::ProjectedNow();
    bool isTimeKnown = Hourglass::IsEnforced();
    if (isTimeKnown && PirateCycle::IsOver(data, settings.Visit, now)) BeginCycle();
    PirateVisit visit(settings.Visit, now);
    PirateStateType type = !isTimeKnown                             ? PirateStateType::None
                           : visit.IsOpen(now) && !data.isCompleted ? PirateStateType::Active
                                                                    : PirateStateType::Waiting;
    state.Visit = visit;
    state.Settings = &settings;
    state.Data = &data;
    if (type != state.Type) SetType(type);
    HandleDuration();
    onStateChange.Raise(state);
}

void PirateManager::Leave()
{
    Data::Explore* place = LandingStage();
    Work::Cancel(place);
    place->IsNew = false;
    LockExtension::Blacklist(place, true);
}

void PirateManager::SetType(PirateStateType type)
{
    PirateStateType before = std::exchange(state.Type, type); // what follows asks for it
    bool wasActive = before == PirateStateType::Active;
    if (type == PirateStateType::Active)
    {
        LandingStage()->IsNew = true;
        LockExtension::Blacklist(LandingStage(), false);
        data.seenOutro = false;
        if (before == PirateStateType::Init) Current().Continue();
    }
    else
        Leave();
    if (type == PirateStateType::None && wasActive) StoryManager::CreateStory("story_pirates_went_offline", WashingLine(), {}, 10000, true);
    if (type == PirateStateType::Waiting && wasActive && !data.isRewarded && !data.seenOutro)
    {
        data.seenOutro = true;
        StoryManager::CreateStory("story_pirates_event_ended", WashingLine(), {}, 100, true);
        Game::ScheduleAutoSave();
    }
    ExploreMapView::ShowChange();
}

// Sets how long people stay with the pirates: a lucky dip takes its time.
void PirateManager::HandleDuration()
{
    if (state.Type != PirateStateType::Active) return;
    bool isBusyWithCaptain = PirateCycle::IsFailureDue(data) || !data.seenIntro;
    if (!isBusyWithCaptain && data.isRewarded) return;
    bool isGrind = !isBusyWithCaptain && PirateCycle::Current(data) == ChallengeType::GRIND;
    Data::Explore* place = LandingStage();
    for (Data::Duration* duration : {place->Discover->Duration, place->Duration})
    {
        if (!duration) continue;
        duration->Days = 0;
        duration->Hours = isGrind ? 1 : 0;
        duration->Minutes = isGrind ? 50 : 0;
        duration->Seconds = isGrind ? 0 : 15;
    }
}

// ---- Somebody has been to see them ----

void PirateManager::OnExplored(Data::Explore* place, const StoryManager::People& people)
{
    if (!isLoaded || state.Type != PirateStateType::Active || place != LandingStage()) return;
    if (!std::exchange(data.seenIntro, true)) StoryManager::CreateStory("story_pirates_intro", WashingLine(), {}, -1, true);
    if (PirateCycle::IsRewardDue(data))
    {
        captain->TriggerStory(people);
        PirateRewardStory::Tell(PirateReward::DrawFlag(settings.Rewards), place, people);
        data.isRewarded = false;
        data.challengeIndex = 0;
        return;
    }
    if (PirateCycle::IsFailureDue(data)) return captain->TriggerFailStory();
    Current().TriggerStory(people);
}

void PirateManager::HandleChallenge(ChallengeType kind, bool isCompleted)
{
    if (kind != PirateCycle::Current(data) || data.isCompleted) return;
    if (isCompleted)
    {
        constexpr int LastTable = 3;
        int table = kind == ChallengeType::CAPTAIN ? LastTable : data.challengeIndex;
        PirateRewardStory::Tell(PirateReward::Draw(settings.Rewards, table, data), LandingStage(), {});
        PirateCycle::Advance(data);
    }
    Tick();
    Game::ScheduleAutoSave();
}

void PirateManager::OnChoice(StoryChoice& choice)
{
    if (!isLoaded) return;
    if (auto reward = PirateRewardStory::Read(choice)) PirateReward::Give(*reward, settings.Rewards, data);
    const Data::Story* story = choice.Story();
    if (!story || story->Location != LandingStage()) return;
    for (auto& challenge : challenges) challenge->OnChoice(choice);
}

// ---- Gifts ----

bool PirateManager::ForceCaptainData(const CaptainPartData& given)
{
    if (!isLoaded) return false;
    data.captain = given;
    data.isCompleted = data.isRewarded = true;
    return true;
}

bool PirateManager::ForceFlagReward(const std::string& flag)
{
    if (!isLoaded) return false;
    PirateReward::Give({.Type = StoryRewardType::Flag, .Amount = 1, .Id = Text(flag)}, settings.Rewards, data);
    return true;
}

}
