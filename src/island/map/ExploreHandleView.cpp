#include "island/map/ExploreHandleView.h"

#include "content/language/Localization.h"
#include "content/language/Texts.h"
#include "content/records/game/World.h"
#include "content/records/items/Item.h"
#include "content/records/places/Explore.h"
#include "content/store/Collection.h"
#include "engine/draw/Image.h"
#include "engine/draw/RawImage.h"
#include "engine/letters/Label.h"
#include "island/build/LocationPartsView.h"
#include "island/map/MapVisitor.h"
#include "rules/helpers/LocationExtension.h"
#include "rules/managers/LocationManager.h"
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

void ExploreHandleView::ForceTimerTickReset()
{
    timeStatView->ResetTickTime();
}

void ExploreHandleView::Init()
{
    WorkHandleView::Init();
    changableStats.emplace(enemyStats);
    prices.emplace(priceRow);
    amountStatView->useDoneWhenFull = amountStatView->showMax = true;
    amountStatView->showSign = false;
    title = mainStats->Add<CostTitleStatView>();
    itemAmountView = mainStats->Add<ItemAmountStatView>();
    stockView = mainStats->Add<ItemModifierStatView>();
    partsView->Object->ToBack();
    rushButton->Object->ToFront();
    Logic::LocationManager<Data::Explore>::OnAfterWork.Add(this, &ExploreHandleView::ForceTimerTickReset);
}

static PlaceWords WordsOf(const Data::Explore& site)
{
    PlaceWords words{.Name = DisplayUtil::ToUpper(site.DescriptionInfo)};
    for (const MapVisitor& visitor : MapVisitor::All()) visitor.Describe(site, words);
    return words;
}

void ExploreHandleView::WriteName()
{
    if (const auto* site = As<Data::Explore>(model)) DisplayUtil::WriteName(*nameText, WordsOf(*site).Name);
}

void ExploreHandleView::Refresh()
{
    auto* site = As<Data::Explore>(model);
    if (!site) return;
    HorizontalHandleView::Refresh();
    const PlaceWords words = WordsOf(*site);
    DisplayUtil::WriteName(*nameText, words.Name);

    changableStats->Clear(); // they show the opponent who was here before
    prices->Clear();
    enemy = GetEnemy(site);
    bool hasGarden = !enemy && GetGarden(site);
    statsContainer->SetActive(!enemy && !hasGarden);
    gardenText->SetActive(hasGarden);
    bool isShown = false;
    for (const MapVisitor& visitor : MapVisitor::All()) isShown |= visitor.ShowOnHandle(*site);
    if (enemy)
    {
        if (!isShown) ShowEnemy();
    }
    else if (hasGarden)
        ShowPicture(Sprites::Get("snowman_garden_icon"));
    else
        ShowWork(*site, words);

    constexpr int Fight = 128, Garden = 3983;
    std::string action = enemy       ? "<i><b><sprite name=fiT></b></i><space=3>" + Localization::Get(Fight)
                         : hasGarden ? Localization::Get(Garden)
                                     : "<i><b><sprite name=exT></b></i><space=3>" + Localization::Get(Texts::Explore);
    if (handleTitle) handleTitle->GetBelow<Label>()->SetText(action);
}

// What is left to discover; and once there are parts to be found, those.
void ExploreHandleView::ShowWork(const Data::Explore& site, const PlaceWords& words)
{
    bool useParts = Data::Collection::World()->UseParts, searchParts = useParts && IsSearch(&site) && HasAvailableParts(&site);
    ShowPicture(words.Picture);
    partsView->Object->SetActive(searchParts);
    stockView->Object->SetActive(words.Price);
    if (words.Price) stockView->SetStock(*words.Price);
    amountStatView->Object->SetActive(!searchParts && !words.Price && !words.IsEndless);
    if (searchParts) partsView->SetParts(&site.Search->Parts);
    if (HasDiscover(&site)) amountStatView->SetAmount(site.Discover->Amount);
    amountStatView->SetFutureAmount(SkillAtWork(&site, Data::SkillType::Explore));

    bool showsCost = !site.Cost.IsEmpty() && !IsPayed(&site) && (IsDiscover(&site) || !IsSearch(&site) || useParts);
    bool hasOnePrice = showsCost && site.Cost.Count() == 1;
    title->Object->SetActive(hasOnePrice);
    itemAmountView->Object->SetActive(hasOnePrice);
    if (showsCost) ShowCost(site);
}

void ExploreHandleView::ShowCost(const Data::Explore& site)
{
    constexpr float Gap = 4;
    const float count = float(site.Cost.Count());
    rushButton->Vanish(); // the price of the next round takes its room
    if (count == 1) return itemAmountView->SetItemAmount(site.Cost.First(), Logic::ResourceChangeType::Cost);
    for (Data::ItemAmount* price : site.Cost)
    {
        auto* view = prices->Add<ItemAmountStatView>();
        view->Object->SetSize({(priceRow->Size().X + Gap) / count - Gap, priceRow->Size().Y});
        view->SetItemAmount(price, Logic::ResourceChangeType::Cost);
    }
}

void ExploreHandleView::ShowEnemy()
{
    ShowPicture(enemy->person ? Data::Collection::GetIcon(enemy->person) : nullptr);
    changableStats->Add<EnergyView>()->SetEnergy(&enemy->energy, true);
    changableStats->Add<SkillView>()->SetSkill(&enemy->skill);
}

void ExploreHandleView::ShowPicture(Sprite* picture)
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
