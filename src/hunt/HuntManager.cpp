#include "hunt/HuntManager.h"

#include "content/records/game/World.h"
#include "content/records/people/Person.h"
#include "content/records/places/Explore.h"
#include "content/records/recipes/Story.h"
#include "content/store/Collection.h"
#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/letters/Label.h"
#include "hunt/HuntReminders.h"
#include "hunt/HuntStories.h"
#include "island/map/ExploreMapView.h"
#include "rules/achievements/AchievementManager.h"
#include "rules/fight/Enemy.h"
#include "rules/helpers/LocationExtension.h"
#include "rules/helpers/LockExtension.h"
#include "rules/helpers/SlotExtension.h"
#include "rules/hunt/HuntHome.h"
#include "rules/places/ExploreFirst.h"
#include "rules/settings/GlobalSettings.h"
#include "rules/work/Hourglass.h"
#include "rules/work/Work.h"
#include "story/ChoiceHandler.h"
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
using enum HuntStateType;
namespace Hourglass = Data::Hourglass;

static constexpr const char* HUNT_SAVE_KEY = "huntSettings"; // also the name of the remote settings

// Once the player knows so much of this place, the census begins. It opens its book, and what can be built of its premiums.
static constexpr const char* UnlockLocation = "explore_refuge";
static constexpr float UnlockPercent = 0.2f;
static constexpr const char* Book = "build_collection";

static void ShowMap()
{
    if (ExploreMapView* map = GameMember::Find<ExploreMapView>()) map->Refresh();
}

static void Unlock(const char* id)
{
    Data::Base* object = Collection::GetObject(id);
    if (LockExtension::IsLocked(object)) LockExtension::Unlock(object);
}

// ---- Games that come and go ----

void HuntManager::OnCreate()
{
    instance = this;
    HuntState::Current = {}; // the state still speaks of the game before
    GameMember::Join(Place::Hunt, this);
    GlobalSettings::OnUpdate.Add(this, &HuntManager::UpdateSettings);
    StoryManager::onChoice.Add(this, &HuntManager::OnStoryChoice);
    Notifications::OnPlan.Add(this, [](Notifications::Agenda& agenda) { RemindOfHunt(GetState(), agenda); });
    StoryManager::AddInteruptable(this,
                                  [this](const StoryBook& book)
                                  {
                                      const Data::Location* place = book.Location();
                                      return isLoaded && Is<Data::HuntExplore>(place) && (GetState().Type == None || place != site);
                                  });
}

void HuntManager::UpdateSettings()
{
    if (std::optional<HuntSettings> now = HuntSettings::FromJson(GlobalSettings::GetString(HUNT_SAVE_KEY)))
        settings = *now;
    else
        Log::Error("the settings of the hunt can't be read; they stay as they were");
}

void HuntManager::Load()
{
    UpdateSettings();
    for (Data::HuntExplore* home : Collection::GetGroup<Data::HuntExplore>("explore")) SlotExtension::TakeAgain(home);
    Run(leading, Lead());
}

void HuntManager::Unload()
{
    leading.Stop();
    Despawn();
    isLoaded = false;
    data = {};
    HuntState::Current = {};
}

void HuntManager::Save()
{
    if (isLoaded) Collection::TrySetString(HUNT_SAVE_KEY, data.ToJson());
}

static bool CanAct()
{
    return Game::IsReady() && Hourglass::IsChecked();
}

Routine HuntManager::Lead()
{
    co_await Until(&CanAct);
    if (!Collection::GetObject(Book)) co_return; // this island has no census
    if (!Collection::World()->UseHunt) co_await WaitForTheBook();
    for (const char* building : HuntStories::RewardBuildings) Unlock(building);
    Unlock(Book);
    LoadData();
    for (;; co_await Wait(1))
        if (CanAct()) Tick();
}

Routine HuntManager::WaitForTheBook()
{
    auto* place = Collection::GetObject<Data::Explore>(UnlockLocation);
    auto isKnown = [place] { return Hourglass::IsEnforced() && LocationExtension::Known(place) >= UnlockPercent; };
    co_await Until([=] { return isKnown() || !LockExtension::IsLocked(place); });
    Refresh();
    GameMember::Redraw(Place::BuildView);
    co_await Until(isKnown);
    Collection::World()->UseHunt = true;
    Refresh();
    StoryManager::CreateStory("story_hunt_intro", Collection::GetObject<Data::Location>(Book));
}

// Players who haven't got to that place yet aren't told of any book.
void HuntManager::Refresh()
{
    bool isWaiting = Collection::GetObject(Book) && !Collection::World()->UseHunt;
    bool isNear = !LockExtension::IsLocked(Collection::GetObject(UnlockLocation));
    std::string condition = isWaiting && isNear ? ExploreFirst(UnlockLocation) : "";
    conditionText->Object->SetActive(!condition.empty());
    conditionText->SetText(condition);
}

void HuntManager::LoadData()
{
    DateTime now = Hourglass::ProjectedNow();
    std::optional<HuntData> stored;
    if (auto text = Collection::TryGetString(HUNT_SAVE_KEY)) stored = HuntData::FromJson(text->View(), settings, now);
    data = stored.value_or(HuntData());
    if (!stored)
    {
        data.ChangeLevel(CalculateLevelFromVanilla() - data.Level, settings);
        data.MarkTime(settings, now, true);
    }
    isLoaded = true;
    Process();
}

// ---- The clock ----

void HuntManager::ChangeState(HuntState state)
{
    HuntState::Current = state;
    onStateChange.Raise(state);
}

void HuntManager::Tick()
{
    HuntStateType before = GetState().Type;
    HuntState state = HuntState::Create(data, settings, Hourglass::ProjectedNow(), Hourglass::IsEnforced());
    if (state.Type == Over) return EndHunt();
    if (before == Waiting && state.Type == Active)
    {
        if (!site) Process();
        if (site) site->IsNew = true;
    }
    if (state.Type != before)
    {
        Log::Info(state.ToString() + " " + data.ToString());
        ShowMap();
    }
    Close(state.Type == None && !Hourglass::IsEnforced());
    ChangeState(state);
}

// The householder has left. Players who had won a fight by then fall back. After a long time away the next hunt has begun already.
void HuntManager::EndHunt()
{
    constexpr int Fall = -2;
    DateTime now = Hourglass::ProjectedNow();
    data.ChangeLevel(data.TriedToFight ? Fall : 0, settings);
    data.TriedToFight = false;
    data.MarkTime(settings, now, data.HuntEnd + settings.HuntCooldown() < now);
    ChangeState(HuntState::Create(data, settings, now, Hourglass::IsEnforced()));
    Save();
    Despawn();
    Process();
}

void HuntManager::Close(bool isClosed)
{
    if (!site || LockExtension::IsBlacklisted(site) == isClosed) return;
    if (isClosed) Work::Cancel(site);
    LockExtension::Blacklist(site, isClosed);
    ShowMap();
}

void HuntManager::RushFull()
{
    if (instance) instance->Rush(GetState().TimeRemaining + TimeSpan{1}); // exactly at its start a hunt hasn't begun
}

void HuntManager::RushHalf()
{
    if (instance) instance->Rush(TimeSpan{GetState().TimeRemaining.Ticks / 2});
}

void HuntManager::Rush(TimeSpan span)
{
    if (GetState().Type != Waiting) return;
    data.Rush(span);
    Save();
    Tick();
}

// ---- Where somebody is at home ----

void HuntManager::Despawn()
{
    if (site) HuntHome::Remove(std::exchange(site, nullptr));
}

void HuntManager::Process()
{
    site = nullptr;
    for (Data::HuntExplore* home : Collection::GetGroup<Data::HuntExplore>("explore"))
    {
        std::optional<Enemy> enemy = LocationExtension::GetEnemy(home);
        if (!site && enemy && enemy->person && enemy->person->Id == data.Enemy.Id && SlotExtension::HasSlot(home))
            site = home;
        else
            HuntHome::Remove(home);
    }
    if (!site) Spawn();
    ShowMap();
}

// A householder moves in somewhere. Without a free place, or a story to tell, there is no hunt.
void HuntManager::Spawn()
{
    std::vector<Data::Slot*> places = HuntHome::FreePlaces();
    if (data.Enemy.Id.empty() || places.empty()) return Log::Warn("nobody can be at home anywhere: there is no hunt now");
    Data::HuntExplore* home = HuntHome::Make(data.Enemy.Id);
    if (!HuntStories::CreateStory(settings, data.Level, data.Tier, data.Enemy.Id, home)) return;
    SlotExtension::SetOwner(Random::Shared().OneOf(places), home);
    Collection::AddObject(home);
    LocationExtension::Unlock(home);
    site = home;
    Save();
}

// ---- What comes of fights ----

// What the answer gives that ends a fight: nothing, when it doesn't say. None when it is meant for others.
static std::optional<StoryRewardItem> RewardOf(StoryChoice& choice)
{
    if (const StoryChoice::Attributes* meta = choice.FindMeta("huntEnd"))
    {
        auto attribute = [meta](const char* name) { return StoryChoice::ValueOf(*meta, name); };
        return StoryRewardItem{.Type = Data::ReadEnum<StoryRewardType>(attribute("type")).value_or(StoryRewardType::Resource),
                               .Chance = Data::Numbers::ReadInt(attribute("chance")).value_or(0),
                               .Amount = Data::Numbers::ReadInt(attribute("amount")).value_or(0),
                               .Id = attribute("id")};
    }
    if (choice.HasContent(ChoiceHandler::META)) return std::nullopt;
    const auto* payload = choice.GetContent<StoryRewardItem>(ChoiceHandler::HUNT_PAYLOAD);
    return payload ? *payload : StoryRewardItem{};
}

void HuntManager::OnStoryChoice(StoryChoice& choice)
{
    Data::Story* story = choice.HasFlag(ChoiceType::End) ? choice.Story() : nullptr;
    if (!story || !site || story->Location != site) return;
    if (std::optional<StoryRewardItem> reward = RewardOf(choice)) OnWin(*reward, {story->People.begin(), story->People.end()});
}

void HuntManager::OnWin(const StoryRewardItem& reward, const StoryManager::People& people)
{
    HuntStories::GainReward(reward);
    data.TriedToFight = true;
    data.Next();
    if (data.IsComplete)
        Complete();
    else if (Data::Story* next = HuntStories::CreateStory(settings, data.Level, data.Tier, data.Enemy.Id, site, people))
        StoryManager::CreateStory(next, site, people, next->Progress, next->IgnoreInterupt, "Hunt");
    Save();
    Process();
    Game::ScheduleAutoSave();
}

void HuntManager::Complete()
{
    DateTime now = Hourglass::ProjectedNow();
    data.HuntLastCompleted = now;
    AchievementManager::TriggerEvent(EventTrigger::HUNT, {}, float(data.UniqueKills()), false);
    data.ChangeLevel(1, settings);
    data.MarkTime(settings, now, false);
    data.TriedToFight = false;
    Despawn();
}

// ---- Gifts ----

void HuntManager::SetLevel(int level)
{
    if (instance && instance->isLoaded) instance->data.Level = std::max(level, 1);
}

void HuntManager::AddMonsterKills(std::string_view id, int kills)
{
    if (!instance || !instance->isLoaded) return;
    const std::vector<EnemySpawn>& known = instance->settings.Enemies;
    auto found = std::ranges::find(known, id, &EnemySpawn::Id);
    if (found != known.end()) instance->data.AddKills(found->Uid, kills);
}

}
