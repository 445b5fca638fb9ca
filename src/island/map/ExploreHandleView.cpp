#include "island/map/ExploreHandleView.h"

#include "content/language/Localization.h"
#include "content/language/Texts.h"
#include "content/records/game/World.h"
#include "content/records/items/Item.h"
#include "content/records/items/ResourceId.h"
#include "content/records/places/Explore.h"
#include "content/store/Collection.h"
#include "engine/draw/Image.h"
#include "engine/draw/RawImage.h"
#include "engine/letters/Label.h"
#include "engine/letters/Marks.h"
#include "events/pirates/PirateManager.h"
#include "hunt/HuntManager.h"
#include "hunt/HuntScoreView.h"
#include "island/build/LocationPartsView.h"
#include "island/map/ExploreMapView.h"
#include "rules/helpers/ItemExtension.h"
#include "rules/helpers/LocationExtension.h"
#include "rules/managers/LocationManager.h"
#include "rules/shop/ShopManager.h"
#include "ui/people/EnergyView.h"
#include "ui/people/SkillView.h"
#include "ui/stats/AmountStatView.h"
#include "ui/stats/ItemStatViews.h"
#include "ui/stats/RushStatView.h"
#include "ui/stats/TimeStatView.h"

namespace ThornwakeIsland
{

using namespace Engine;
using namespace Logic::LocationExtension;
using Logic::HuntStateType;

void ExploreHandleView::ForceTimerTickReset()
{
    timeStatView->ResetTickTime();
}

void ExploreHandleView::Init()
{
    WorkHandleView::Init();
    changableStats.emplace(enemyStats);
    huntTime = hunt.emplace(huntStats).Add<TimeStatView>();
    amountStatView->useDoneWhenFull = amountStatView->showMax = true;
    amountStatView->showSign = false;
    title = mainStats->Add<CostTitleStatView>();
    itemAmountView = mainStats->Add<ItemAmountStatView>();
    stockView = mainStats->Add<ItemModifierStatView>();
    partsView->Object->ToBack();
    rushButton->Object->ToFront();
    Logic::LocationManager<Data::Explore>::OnAfterWork.Add(this, &ExploreHandleView::ForceTimerTickReset);
    HuntManager::onStateChange.Add(this, &ExploreHandleView::OnHunt);
    PirateManager::onStateChange.Add(this,
                                     [this](const PirateState&)
                                     {
                                         if (const auto* ship = As<Data::PirateExplore>(model)) WriteName(*ship);
                                     });
}

// A friend's island is called after them. Of the pirates it also says which of their games is on.
void ExploreHandleView::WriteName(const Data::Explore& site)
{
    const FriendConnection* neighbour = FriendIslands::OwnerOf(&site);
    if (neighbour && !neighbour->name.empty()) return DisplayUtil::WriteName(*nameText, Marks::Escape(neighbour->name));
    constexpr int AtAnchor = 683, Games = 3;
    std::string name = DisplayUtil::ToUpper(site.DescriptionInfo);
    const PirateData* pirates = Is<Data::PirateExplore>(&site) && PirateManager::instance ? PirateManager::instance->State().Data : nullptr;
    if (pirates)
    {
        bool isPlaying = pirates->seenIntro && pirates->challengeIndex < Games;
        name += " - " + (isPlaying ? std::to_string(pirates->challengeIndex + 1) : DisplayUtil::ToUpper(Localization::Get(AtAnchor)));
    }
    DisplayUtil::WriteName(*nameText, name);
}

void ExploreHandleView::Refresh()
{
    auto* site = As<Data::Explore>(model);
    if (!site) return;
    HorizontalHandleView::Refresh();
    WriteName(*site);

    changableStats->Clear(); // they show the opponent who was here before
    enemy = GetEnemy(site);
    bool hasGarden = !enemy && GetGarden(site);
    statsContainer->SetActive(!enemy && !hasGarden);
    const Logic::HuntState& state = HuntManager::GetState();
    bool isHunt = enemy && Is<Data::HuntExplore>(site) && state.Data;
    huntScoreView->SetTier(isHunt ? state.Data->Tier : 0);
    huntStats->SetActive(isHunt && (state.Type == HuntStateType::Active || state.Type == HuntStateType::Waiting));
    if (isHunt) ShowHuntTime(state);
    if (isHunt && state.Type != HuntStateType::Active)
        ShowWaiting(state);
    else if (enemy)
        ShowEnemy();
    else if (hasGarden)
        ChangeIcon(Sprites::Get("snowman_garden_icon"));
    else
        ShowWork(*site);

    constexpr int Fight = 128, Garden = 3983;
    std::string words = enemy       ? "<i><b><sprite name=fiT></b></i><space=3>" + Localization::Get(Fight)
                        : hasGarden ? Localization::Get(Garden)
                                    : "<i><b><sprite name=exT></b></i><space=3>" + Localization::Get(Texts::Explore);
    if (handleTitle) handleTitle->GetBelow<Label>()->SetText(words);
}

// The damsel's tower is built of marble, and at the temple's counter they take corals.
static const Data::Item* PaidAt(const Data::Explore& site)
{
    return Data::Collection::GetObject<Data::Item>(site.Id == "explore_damsel"    ? "part_damsel_marble"
                                                   : site.Id == "explore_chamber" ? "part_temple_sharp_coral"
                                                                                  : "");
}

// What is left to discover; and once there are parts to be found, those.
void ExploreHandleView::ShowWork(const Data::Explore& site)
{
    bool useParts = Data::Collection::World()->UseParts, searchParts = useParts && IsSearch(&site) && HasAvailableParts(&site);
    bool isShip = Is<Data::PirateExplore>(&site); // nobody ever knows all of it
    ChangeIcon(isShip ? Sprites::Get("foraging_ships") : FriendIslands::FaceOf(&site));
    partsView->Object->SetActive(searchParts);
    const Data::Item* stock = PaidAt(site);
    stockView->Object->SetActive(stock);
    if (stock) stockView->SetStock(*stock);
    amountStatView->Object->SetActive(!searchParts && !stock && !isShip);
    if (searchParts) partsView->SetParts(&site.Search->Parts);
    if (HasDiscover(&site)) amountStatView->SetAmount(site.Discover->Amount);
    amountStatView->SetFutureAmount(SkillAtWork(&site, Data::SkillType::Explore));

    bool showsCost = !site.Cost.IsEmpty() && !IsPayed(&site) && (IsDiscover(&site) || !IsSearch(&site) || useParts);
    if (showsCost) itemAmountView->SetItemAmount(site.Cost.First(), Logic::ResourceChangeType::Cost);
    if (showsCost) rushButton->Object->SetActive(false); // the price of the next round takes its room at once
    title->Object->SetActive(showsCost);
    itemAmountView->Object->SetActive(showsCost);
}

void ExploreHandleView::ShowEnemy()
{
    ChangeIcon(enemy->person ? Data::Collection::GetIcon(enemy->person) : nullptr);
    changableStats->Add<EnergyView>()->SetEnergy(&enemy->energy, true);
    changableStats->Add<SkillView>()->SetSkill(&enemy->skill);
}

// Who can't wait pays for it.
void ExploreHandleView::ShowWaiting(const Logic::HuntState& state)
{
    nameText->SetText("???");
    ChangeIcon(Data::Collection::GetIcon("hunt_map_shield_ui"));
    if (state.Type != HuntStateType::Waiting) return;
    auto price = [cost = state.Settings->rushCost] { return ShopManager::Gems(-cost); };
    auto rush = [](const Data::ItemModifier& gems)
    {
        Logic::ItemExtension::Change(gems.Item, {.Current = gems.Current}, Logic::ResourceChangeType::Cost, "Hunt", ResourceId::GEM);
        HuntManager::RushFull();
    };
    RushStatView* button = changableStats->Add<RushStatView>();
    button->Offer(model, price, rush);
    button->Show();
}

void ExploreHandleView::OnHunt(const Logic::HuntState& state)
{
    if (!Is<Data::HuntExplore>(model)) return;
    if (state.Type != huntType) return Refresh();
    ShowHuntTime(state);
}

void ExploreHandleView::ShowHuntTime(const Logic::HuntState& state)
{
    if (std::exchange(huntType, state.Type) != state.Type) huntTime->ResetTickTime();
    huntTime->SetTime(state.TimeRemaining, state.TimeTotal, false);
}

void ExploreHandleView::ChangeIcon(Sprite* picture)
{
    thumbImage->SetEnabled(!picture);
    storyImage->SetEnabled(picture);
    if (!picture) return;
    storyImage->Picture = picture;
    storyImage->SetNativeSize();
}

bool ExploreHandleView::CanRush() const
{
    return !HasStories(model) && WorkHandleView::CanRush();
}

}
