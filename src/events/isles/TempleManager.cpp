#include "events/isles/TempleManager.h"

#include "content/language/Localization.h"
#include "content/reading/Numbers.h"
#include "content/records/items/Item.h"
#include "content/records/places/Explore.h"
#include "content/store/Collection.h"
#include "content/store/KeptRecord.h"
#include "engine/core/Log.h"
#include "events/isles/TempleIsleView.h"
#include "island/map/ExploreMapView.h"
#include "island/map/MapVisitor.h"
#include "rules/helpers/ItemExtension.h"
#include "rules/helpers/LocationExtension.h"
#include "rules/helpers/LockExtension.h"
#include "rules/settings/GlobalSettings.h"
#include "rules/work/Hourglass.h"
#include "shop/ResourceListView.h"
#include "story/StoryChoice.h"
#include "story/StoryManager.h"
#include "ui/game/Game.h"
#include "ui/messages/ToastView.h"
#include "ui/motion/AnimationSequence.h"
#include "ui/text/DisplayUtil.h"
#include "ui/views/GameMember.h"

#include <algorithm>
#include <cmath>
#include <fmt/format.h>

namespace ThornwakeIsland
{

using namespace Engine;
using namespace Logic;
using Data::Collection;

static constexpr const char* TempleKey = "templeEvent";
static constexpr const char* Counter = "explore_chamber";

static Data::Explore* FindPlace(const char* place)
{
    return Collection::GetObject<Data::Explore>(place);
}

// ---- Games that come and go ----

void TempleManager::OnCreate()
{
    instance = this;
    GameMember::Join(Place::Temple, this);
    StoryManager::onChoice.Add(this, &TempleManager::OnChoice);
    GlobalSettings::OnUpdate.Add(this, &TempleManager::LoadTimeStamp);
    MapVisitor::Join(this, {.Uncover =
                                [this](RevealedArea& seen)
                            {
                                if (IsInitialized()) seen.AddIsle({1435, 550}, 510);
                            },
                            .OnArrival =
                                [this]
                            {
                                if (MarkedForNew()) isle->AnimateStart();
                            },
                            .MustBeWanted = [](const Data::Explore& site) { return site.IsNew && IsPlace(site.Id.View()); },
                            .Describe =
                                [](const Data::Explore& site, PlaceWords& words)
                            {
                                if (site.Id == Counter) words.Price = Collection::GetObject<Data::Item>(Coral);
                            }});
}

void TempleManager::Load()
{
    Run(loading, BeginLoad());
}

Routine TempleManager::BeginLoad()
{
    co_await Until([] { return Game::IsReady() && Data::Hourglass::IsChecked(); });
    data = {};
    Data::KeptRecord::Read(TempleKey, data);
    data.currentStage = std::clamp(data.currentStage, -1, TempleData::LastStage);
    isLoaded = true;
    Log::Info("the temple: " + data.ToString());
    InitializeTemple();
}

// What was collected stays in the game: another one has a store of its own.
void TempleManager::Unload()
{
    loading.Stop();
    if (isle) isle->Object->Destroy();
    isle = nullptr;
    data = {};
    isLoaded = false;
}

void TempleManager::Save() const
{
    if (isLoaded) Data::KeptRecord::Write(TempleKey, data);
}

void TempleManager::InitializeTemple()
{
    if (std::ranges::any_of(TemplePlaces, [](const char* place) { return FindPlace(place) && !LockExtension::IsLocked(FindPlace(place)); }))
        data.isInitialized = true;

    // A player who has been served at the counter has finished its story, whatever was stored.
    const Data::Explore* counter = FindPlace(Counter);
    if (counter && (counter->Memory.Contains("angel_fight_3_done") || counter->Memory.Contains("demon_fight_3_done")))
    {
        for (const char* place : TemplePlaces)
            if (Data::Explore* site = FindPlace(place); site && !LockExtension::IsLocked(site)) LocationExtension::Lock(site);
        data.isInitialized = data.isCompleted = true;
    }
    if (!data.isInitialized)
    {
        Data::Explore* valley = FindPlace("explore_valley");
        if (LocationExtension::Known(valley) < 0.35f) return;
        StoryManager::CreateStory("story_temple_intro", valley, {}, 0, true);
    }
    else
        data.productionsUnlocked = TempleData::AllPools;
    Save();
    InitializeIsland();
}

void TempleManager::InitializeIsland()
{
    if (!isle && map && buildIsle)
    {
        Node& node = map->AddChild("temple isle", buildIsle);
        node.ToBack();
        isle = node.Get<TempleIsleView>();
    }
    if (!isle) return;
    if (data.isCompleted) isle->ResetEndgame(true);
    isle->Init(data.currentStage, data.isInitialized);
    isle->ActivateProduction(data.productionsUnlocked);
    if (data.isCompleted) CheckCorals();
    if (!data.isInitialized) isle->SetStage(data.currentStage, false); // the map is still to show how it appears
    ExploreMapView::ShowChange();
}

bool TempleManager::IsPlace(std::string_view location)
{
    return std::ranges::find(TemplePlaces, location) != std::end(TemplePlaces);
}

bool TempleManager::MarkedForNew() const
{
    return isle && isle->MarkedForNew();
}

// ---- What its stories say ----

void TempleManager::OnChoice(StoryChoice& choice)
{
    const StoryChoice::Attributes* meta = isLoaded ? choice.FindMeta("templeCommand") : nullptr;
    if (!meta) return;
    const std::string command = StoryChoice::ValueOf(*meta, "command"), id = StoryChoice::ValueOf(*meta, "id");
    if (command == "setStage")
    {
        std::optional<int> stage = Data::Numbers::ReadInt(id);
        if (!stage) return;
        data.currentStage = std::clamp(*stage, -1, TempleData::LastStage);
        if (isle) isle->SetStage(data.currentStage, data.isInitialized);
    }
    else if (command == "unlockProduction")
    {
        data.UnlockProductions(id);
        if (isle) isle->ActivateProduction(data.productionsUnlocked);
    }
    else if (command == "start")
    {
        InitializeIsland(); // still covered: the map then shows how it appears
        data.isInitialized = true;
    }
    else if (command == "complete")
    {
        data.isCompleted = true;
        StartEndgame();
    }
    Save();
}

// ---- Every day ----

void TempleManager::StartEndgame()
{
    LoadTimeStamp();
    ResetEndgame();
}

void TempleManager::ResetEndgame()
{
    data.currentStage = -1;
    if (isle) isle->ResetEndgame(false);
    CheckCorals();
}

void TempleManager::LoadTimeStamp()
{
    if (!isLoaded || !Game::IsReady() || !Data::Hourglass::IsEnforced()) return;
    int day = Data::Json::Read(GlobalSettings::GetString("dailyRewardData"))["timestamp"].AsInt(-1);
    if (day <= 0 || data.timeStamp == day) return;
    if (data.isCompleted && data.timeStamp < day) ResetEndgame(); // a day that is still to come counts as today
    data.timeStamp = day;
    Save();
}

void TempleManager::CheckCorals()
{
    if (!isle) return;
    const auto* corals = Collection::GetObject<Data::Item>(Coral);
    const TempleData::Payment* next = data.Next();
    isle->ShowHand(data.isCompleted && next && corals && ItemExtension::Available(corals) >= next->Corals);
}

void TempleManager::OnIsleClick()
{
    constexpr int GoOnline = 677, FoundAll = 749;
    if (!IsCompleted()) return;
    if (const TempleData::Payment* next = data.Next()) return PayForHeap(*next);
    if (!Data::Hourglass::IsEnforced()) return ToastView::AddToastMessage(Localization::Get(GoOnline));
    const DateTime now = Data::Hourglass::ProjectedNow();
    ToastView::AddToastMessage(Localization::Get(FoundAll) + DisplayUtil::ToString(NextTempleDay(now) - now, false, true, true));
}

void TempleManager::PayForHeap(const TempleData::Payment& payment)
{
    constexpr int Fee = 569, SoFar = 748;
    auto* corals = Collection::GetObject<Data::Item>(Coral);
    auto* gems = Collection::GetObject<Data::Item>("resource_gem");
    if (!corals || !gems) return;
    if (ItemExtension::Available(corals) < payment.Corals)
    {
        ToastView::AddToastMessage(
            fmt::format("{} {} / {}", Localization::Get(SoFar), int(std::ceil(corals->Amount->Current())), payment.Corals), 1.5f);
        return;
    }
    ItemExtension::Change(corals, {.Current = -float(payment.Corals)}, ResourceChangeType::Cost, "Clear temple");
    ++data.currentStage;
    if (ResourceListView* resources = GameMember::Find<ResourceListView>(); resources && isle)
        AnimationSequence::AnimateIcon(resources, gems, isle->target, resources->Object, payment.Gems, 1, 0, true);
    ItemExtension::Change(gems, {.Current = float(payment.Gems)}, ResourceChangeType::Gain, "Gem reward Temple");
    ToastView::AddToastMessage(fmt::format("{} {} <sprite name=geS>", Localization::Get(Fee), payment.Gems), 1.5f);
    Save();
    if (!isle) return;
    isle->SetStage(data.currentStage, true);
    isle->AnimateStart();
    CheckCorals();
}

}
