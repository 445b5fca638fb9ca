#include "events/isles/DamselManager.h"

#include "content/records/items/Item.h"
#include "content/records/places/Explore.h"
#include "content/store/Collection.h"
#include "content/store/KeptRecord.h"
#include "engine/core/Log.h"
#include "events/isles/DamselIsleView.h"
#include "island/map/ExploreMapView.h"
#include "island/map/MapVisitor.h"
#include "rules/events/EventMarks.h"
#include "rules/helpers/LocationExtension.h"
#include "rules/helpers/LockExtension.h"
#include "rules/installation/Installation.h"
#include "rules/isles/IsleWords.h"
#include "rules/settings/GlobalSettings.h"
#include "rules/work/Hourglass.h"
#include "rules/work/Work.h"
#include "story/StoryBook.h"
#include "story/StoryManager.h"
#include "ui/game/Game.h"
#include "ui/views/GameMember.h"

#include <algorithm>

namespace ThornwakeIsland
{

using namespace Engine;
using namespace Logic;
using Data::Collection;
using Data::Installation;
using enum DamselStateType;

static constexpr const char* DamselKey = "damselEvent";
static constexpr const char* SettingsKey = "localDamselSettings";

static constexpr const char* Tease = "explore_waterfall";
static constexpr const char* Opening = "explore_valley";
static constexpr const char* Site = "explore_damsel";
static constexpr const char* Quarries[] = {"explore_marble_short", "explore_marble_manual", "explore_marble_long"};
static constexpr const char* Tenants[] = {"person_damsel_witch", "person_damsel_princess"};
static constexpr const char* WonStory = "story_damsel_win";

static Data::Explore* Find(const char* place)
{
    return Collection::GetObject<Data::Explore>(place);
}

static void Tell(const char* story, const char* place, float progress)
{
    StoryManager::CreateStory(story, Find(place), {}, progress, true);
}

static void Close(const char* place, bool isClosed)
{
    Data::Explore* site = Find(place);
    if (!site || LockExtension::IsBlacklisted(site) == isClosed) return;
    if (isClosed) Work::Cancel(site);
    LockExtension::Blacklist(site, isClosed);
}

static void CloseQuarries(bool isClosed)
{
    for (const char* quarry : Quarries) Close(quarry, isClosed);
}

static bool CanAct()
{
    return Game::IsReady() && !Game::IsSaving() && Data::Hourglass::IsEnforced();
}

// ---- Games that come and go ----

void DamselManager::OnCreate()
{
    instance = this;
    GameMember::Join(Place::Damsel, this);
    Game::OnGameChanged.Add(this, [this](bool) { Load(); });
    Isles::OnCastleStage.Add(this, &DamselManager::CheckEnd);
    Isles::OnQuarries.Add(this, &DamselManager::ShowQuarry);
    StoryManager::AddInteruptable(this, [this](const StoryBook& book) { return CheckInterupt(book); });
    MapVisitor::Join(this, {.Uncover =
                                [this](RevealedArea& seen)
                            {
                                if (IsTeased() || IsCompleted()) seen.AddIsle({386, 750}, 480);
                            },
                            .NewsAt = [this] { return isle && isle->MarkedForNew() ? isle->Object : nullptr; },
                            .ShowNews = [this] { return ShowNews(); },
                            .Describe =
                                [](const Data::Explore& site, PlaceWords& words)
                            {
                                if (site.Id == Site) words.Price = Collection::GetObject<Data::Item>("part_damsel_marble");
                            }});
}

Routine DamselManager::ShowNews()
{
    isle->AnimateNext();
    co_return;
}

void DamselManager::Load()
{
    starting.Stop();
    ticking.Stop();
    if (!Installation::IsGameDataLoaded()) return;
    data = {};
    Data::KeptRecord::Read(DamselKey, data);
    isLoaded = true;
    UpdateSettings(false);
    if (Data::Hourglass::IsChecked() && !Data::Hourglass::IsEnforced())
    {
        if (state == Active && !std::exchange(hasToldOffline, true)) Tell("story_damsel_offline", Tease, 0);
        state = None;
        if (isle) isle->ShowState(data, state);
        if (data.isStarted) CloseAll();
        onStateChange.Raise(state);
    }
    Run(starting, WaitForGameLoad());
}

void DamselManager::Unload()
{
    starting.Stop();
    ticking.Stop();
    if (isle) isle->Object->Destroy();
    isle = nullptr;
    data = {};
    settings = {};
    state = Init;
    isLoaded = false;
}

void DamselManager::Save()
{
    if (!isLoaded || !data.isInitiated || !Data::Hourglass::IsEnforced()) return;
    Data::KeptRecord::Write(DamselKey, data);
    Data::KeptRecord::Write(SettingsKey, settings);
}

// A visit keeps the settings with which it began.
void DamselManager::UpdateSettings(bool force)
{
    settings = {};
    if (!force && Data::KeptRecord::Read(SettingsKey, settings)) return;
    const std::string text = GlobalSettings::GetString("damselEventSettings");
    if (!text.empty() && !Data::Json::Read(text).Into(settings)) Log::Error("how long the tower stays open can't be read: " + text);
}

Routine DamselManager::WaitForGameLoad()
{
    co_await Until(&CanAct);
    if (!Find(Site)) co_return;
    CheckRewards();
    if (data.isCompleted)
    {
        state = Finished;
        SpawnIsles();
        CloseAll(); // else the next tick does that, but the player may have left before
        onStateChange.Raise(state);
        co_return;
    }
    if (!data.isTeased)
    {
        while (!CanAct() || LocationExtension::Known(Find(Tease)) < 0.5f) co_await Wait(1);
        data.isTeased = true;
        Save();
        Tell("story_damsel_tease", Tease, 0);
    }
    if (data.isShownCastle) data.currentStage = std::max(data.currentStage, 1);
    SpawnIsles();
    ExploreMapView::ShowChange();
    const bool isFirst = !data.isStarted;
    if (isFirst)
    {
        for (; !CanAct() || LocationExtension::Known(Find(Opening)) < 1; co_await Wait(1)) onStateChange.Raise(state);
        data.isStarted = true;
        Save();
        Tell("story_damsel_intro", Opening, 0);
    }
    LocationExtension::Unlock(Find(Site));
    for (const char* quarry : Quarries)
        if (Data::Explore* site = Find(quarry); site && LockExtension::IsLocked(site)) LocationExtension::Unlock(site);
    Game::Refresh();
    if (data.startTime < 1) ResetData();
    if (isFirst && isle) isle->JustShow();
    Run(ticking, TickEverySecond());
}

void DamselManager::SpawnIsles()
{
    if (isle || !map || !buildIsle) return;
    Node& node = map->AddChild("damsel isle", buildIsle);
    node.ToBack();
    isle = node.Get<DamselIsleView>();
    if (data.isCompleted)
        isle->Init(DamselIsleView::Parts + 2);
    else if (data.isShownCastle)
        isle->Init(std::max(data.currentStage, 1));
    else
    {
        isle->Init(0);
        isle->SetStage(std::max(data.currentStage, 1)); // stories may have gone on before anybody looked
    }
}

// ---- A visit ----

Routine DamselManager::TickEverySecond()
{
    for (;; co_await Wait(1)) Tick();
}

void DamselManager::Tick()
{
    if (!CanAct() || LockExtension::IsLocked(Find(Site))) return;
    const DamselStateType before = state;
    const DateTime now = Data::Hourglass::ProjectedNow();
    if (StartOf(data) > now) BeginVisit(data, now); // a clock that was years ahead would keep the isle closed until then
    state = CalculateState(data, settings, now, true);
    if (state != before) Enter(before);
    onStateChange.Raise(state);
}

void DamselManager::Enter(DamselStateType before)
{
    switch (state)
    {
    case Finished:
        CloseAll();
        ticking.Stop();
        break;
    case Waiting:
        CloseAll();
        if (!data.seenOutro && before == Active)
        {
            data.seenOutro = true;
            Tell("story_damsel_fail", Site, 100);
            Game::ScheduleAutoSave();
        }
        break;
    case Active:
        data.seenOutro = false;
        Close(Site, false);
        CloseQuarries(!data.isShownQuarries);
        if (before == Reset) Tell("story_damsel_intro_retry", Site, 100);
        break;
    case Reset:
        if ((before == Init || before == Active) && !data.seenOutro) Tell("story_damsel_fail", Site, 100);
        CloseAll(); // whoever went there before a long time away comes home with nothing to tell
        ResetData();
        break;
    default: break;
    }
    if (isle) isle->ShowState(data, state);
    ExploreMapView::ShowChange();
}

void DamselManager::ResetData()
{
    UpdateSettings(true);
    Data::Explore* site = Find(Site);
    for (const std::string& story : EventMarks::StoriesOf(EventMarks::Damsel)) // the next visit begins without any of it
    {
        StoryManager::RemoveStory(story, site);
        for (const char* quarry : Quarries)
            if (Data::Explore* place = Find(quarry)) LocationExtension::RemoveStory(place, story);
    }
    hasToldOffline = false;
    data.isInitiated = true;
    data.currentStage = 1;
    data.isShownQuarries = false;
    BeginVisit(data, Data::Hourglass::ProjectedNow());
    if (isle)
    {
        isle->Restart(data.isShownCastle ? 1 : 0);
        isle->Reset(data);
        if (!data.isShownCastle) isle->SetStage(1);
    }
    site->IsNew = true;
    site->Memory.Clear();
    Save();
}

void DamselManager::CloseAll()
{
    Close(Site, true);
    CloseQuarries(true);
    ExploreMapView::ShowChange();
}

// ---- What stories and the map tell ----

void DamselManager::ShowQuarry()
{
    if (!isLoaded) return;
    data.isShownQuarries = true;
    CloseQuarries(false);
    Save();
    ExploreMapView::ShowChange();
}

void DamselManager::CastleWasShown()
{
    data.isShownCastle = true;
    data.currentStage = std::max(data.currentStage, 1);
    onStateChange.Raise(state);
    Save();
}

void DamselManager::CheckEnd(int stage)
{
    if (!isLoaded || stage < 2) return;
    if (isle) isle->SetStage(stage);
    if (stage > DamselIsleView::Parts + 1)
        data.isCompleted = true;
    else
        data.currentStage = stage;
    Save();
}

// One of the tenants moves in, or the story of that is told again.
void DamselManager::CheckRewards()
{
    bool hasTenant = std::ranges::any_of(Tenants,
                                         [](const char* tenant)
                                         {
                                             Data::Base* person = Collection::GetObject(tenant);
                                             return person && !LockExtension::IsLocked(person);
                                         });
    if (hasTenant && !data.isCompleted)
    {
        data.isCompleted = true;
        Save();
    }
    else if (!hasTenant && data.isCompleted)
        Tell(WonStory, Tease, 0);
}

// Stories of the isle wait while it is closed, but for the last one.
bool DamselManager::CheckInterupt(const StoryBook& book) const
{
    const Data::Location* place = book.Location();
    if (!place || book.Id() == WonStory || (state != None && state != Waiting)) return false;
    return place->Id == Site || std::ranges::any_of(Quarries, [place](const char* quarry) { return place->Id == quarry; });
}

}
