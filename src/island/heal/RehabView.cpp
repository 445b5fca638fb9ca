#include "island/heal/RehabView.h"

#include "content/language/Localization.h"
#include "content/records/Assignment.h"
#include "content/records/items/Item.h"
#include "content/records/people/Person.h"
#include "content/store/Collection.h"
#include "engine/input/Button.h"
#include "engine/letters/Label.h"
#include "engine/sound/Sound.h"
#include "island/people/PeopleIndicator.h"
#include "rules/helpers/ItemExtension.h"
#include "rules/helpers/PersonExtension.h"
#include "rules/managers/RehabManager.h"
#include "rules/settings/GlobalSettings.h"
#include "rules/shop/ShopManager.h"
#include "rules/work/Work.h"
#include "services/ads/RewardedAds.h"
#include "services/ads/RewardedVideo.h"
#include "services/analytics/AnalyticsManager.h"
#include "shop/tiles/CharacterTile.h"
#include "ui/game/Game.h"
#include "ui/stats/RushStatView.h"
#include "ui/stats/TimeStatView.h"
#include "ui/views/GameMember.h"
#include "ui/widgets/CounterView.h"

#include <cmath>
#include <fmt/format.h>

namespace ThornwakeIsland
{

using namespace Engine;
using Data::Collection;
using Logic::RehabManager;

static int HoursOfAPostcard()
{
    return int(GlobalSettings::GetValue(GlobalSettings::AD_HEAL_TIME)) / 3600;
}

static Data::Person* GuestOf(const Data::Rehab* place)
{
    return place && place->Assignment && place->Assignment->People.Count() ? place->Assignment->People.First() : nullptr;
}

// A person who has just been healed may still be on the way home.
bool RehabView::IsListed(Data::Rehab* place)
{
    const Data::Person* guest = GuestOf(place);
    return guest && (Logic::PersonExtension::IsHealing(guest) || Logic::PersonExtension::IsDead(guest));
}

void RehabView::OnCreate()
{
    GameMember::Join(Place::RehabView, this);
    containerTransform->SetActive(false);
}

void RehabView::Init()
{
    figures.emplace(stats);
    timeStatView = figures->Add<TimeStatView>();
    rushButton = figures->Add<RushStatView>();
    modelGroup.Filter = &RehabView::IsListed;
    modelGroup.OnSelected.Add(this, [this](Data::Rehab*) { Refresh(); });
    modelGroup.OnChange.Add(this, [this](const Data::GroupChange<Data::Rehab>&) { Refresh(); });
    indicator->OnNavigateLeft.Add(this, [this] { modelGroup.NavigateLeft(); });
    indicator->OnNavigateRight.Add(this, [this] { modelGroup.NavigateRight(); });
    watchAdButton->Clicked.Add(this, &RehabView::OnWatchClick);
    Collection::OnChanged.Add(this, &RehabView::OnChanged);
    Logic::Work::OnPeopleAdd.Add(this, [this](const std::vector<Data::Person*>&) { modelGroup.TryToNotifyChange(); });
    Logic::Work::OnPeopleRemove.Add(this, [this](const std::vector<Data::Person*>&) { modelGroup.TryToNotifyChange(); });
    RehabManager::OnDuringWork.Add(this, [](auto&&...) { Sound::Play("heal"); });
}

void RehabView::Load()
{
    modelGroup.Load(Collection::GetGroup<Data::Rehab>("rehab"));
    rushButton->Offer(nullptr, [this] { return PriceOfAll(); }, [this](const Data::ItemModifier& price) { GetAllUp(price); });
    Refresh();
}

void RehabView::Unload()
{
    modelGroup.ClearWithoutNotify();
    OnStateChange();
    shouldRefresh = false;
}

void RehabView::Open()
{
    Object->SetActive(true);
    GameMember::Redraw(Place::ShopView);
    Refresh();
}

void RehabView::Close()
{
    Object->SetActive(false);
}

// ---- Who lies down ----

void RehabView::OnChanged(Data::Base* object)
{
    if (auto* place = As<Data::Rehab>(object))
        modelGroup.Add(place);
    else if (!Is<Data::Person>(object))
        return;
    LookAgain();
}

void RehabView::LookAgain()
{
    modelGroup.TryToNotifyChange();
    Refresh();
}

void RehabView::Refresh()
{
    if (counterView) counterView->UpdateCount(this, modelGroup.Count());
    shouldRefresh = true;
}

void RehabView::OnLateFrame()
{
    if (std::exchange(shouldRefresh, false)) OnStateChange();
}

void RehabView::OnStateChange()
{
    containerTransform->SetActive(modelGroup.Count() > 0);
    if (!modelGroup.Count()) return tile->SetModel(nullptr);
    indicator->Set(modelGroup.CurrentIndex(), modelGroup.Count());
    watchAdText->SetText(fmt::format("-{}{}", HoursOfAPostcard(), Localization::CurrentCode() == "zh" ? "小时" : "H"));
    rushButton->Refresh();
    if (!rushButton->IsShown()) rushButton->Show();
    const Data::Rehab* place = modelGroup.CurrentModel();
    if (Data::Person* guest = GuestOf(place)) tile->SetModel(guest);
    timeStatView->SetTime(place);
}

void RehabView::OnEnable()
{
    if (auto* ads = RewardedAds::instance.Get()) ads->OnAdLoaded.Add(this, &RehabView::OnVideoLoaded);
    Run(refreshing, RefreshEachSecond());
}

void RehabView::OnDisable()
{
    if (auto* ads = RewardedAds::instance.Get()) ads->OnAdLoaded.Remove(this, &RehabView::OnVideoLoaded);
}

Routine RehabView::RefreshEachSecond()
{
    for (;;)
    {
        co_await Until([] { return Game::IsReady() && !Game::IsSaving(); });
        OnVideoLoaded();
        Refresh();
        co_await Wait(1);
    }
}

// ---- Up sooner ----

std::optional<Data::ItemModifier> RehabView::PriceOfAll() const
{
    if (Guests().empty()) return std::nullopt;
    float price = 0;
    for (const Data::Rehab* place : Guests()) price += ShopManager::CalculateHealCost(place);
    return ShopManager::Gems(price);
}

void RehabView::GetAllUp(const Data::ItemModifier& price)
{
    const Data::Rehab* place = modelGroup.CurrentModel();
    if (!place) return;
    Logic::ItemExtension::Change(price.Item, {.Current = price.Current}, Logic::ResourceChangeType::Cost, "rush", place->Id.View());
    RehabManager::Rush(Guests());
    double gems = std::floor(price.Current);
    AnalyticsManager::EconomyTransaction("Heal All Button", price.Item->Id.Value(), "pay",
                                         fmt::format("{} resource_gem, + heal all survivors", gems), gems, price.Item->Amount->Current());
}

void RehabView::OnVideoLoaded()
{
    OnVideoAvailable(RewardedVideo::IsReady());
}

void RehabView::OnVideoAvailable(bool isAvailable)
{
    watchAdButton->Interactable = isAvailable;
}

void RehabView::OnWatchClick()
{
    RewardedVideo::Show("Shop Screen - Survivors section", fmt::format("Reduce heal timer by {}h", HoursOfAPostcard()),
                        {this, [this](bool isWatched)
                         {
                             if (!isWatched) return;
                             RehabManager::ReduceHealTime(Guests());
                             LookAgain();
                         }});
}

}
