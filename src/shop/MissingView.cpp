#include "shop/MissingView.h"

#include "content/language/Localization.h"
#include "content/records/Assignment.h"
#include "content/records/DescriptionInfo.h"
#include "content/records/IconInfo.h"
#include "content/records/items/Item.h"
#include "content/records/items/ResourceId.h"
#include "content/records/people/Person.h"
#include "content/records/places/Forage.h"
#include "content/store/Collection.h"
#include "engine/core/Log.h"
#include "engine/core/Pool.h"
#include "engine/draw/Image.h"
#include "engine/letters/Label.h"
#include "rules/shop/ShopManager.h"
#include "shop/MissingItemView.h"

#include <algorithm>
#include <cmath>
#include <fmt/format.h>

namespace ThornwakeIsland
{

using namespace Engine;

static constexpr float HeightWithoutItems = 106, PlaceHeight = 86, RowHeight = 46, RemarkHeight = 24;

void MissingView::OnCreate()
{
    DialogView::OnCreate();
    instance = this;
}

void MissingView::Show(const MissingManager::Info& info)
{
    if (!info->CanBuy) return Log::Info("Can't buy!");
    if (!instance) return;
    instance->ShowAboveDials();
    MissingManager::OnChange.Remove(instance.Get(), &MissingView::OnChange);
    MissingManager::OnChange.Add(instance.Get(), &MissingView::OnChange);
    instance->currentInfo = info;
    instance->offer.Begin();
    instance->AddItems();
    instance->ShowPlace();
    instance->ShowRemark();
    instance->Grow(instance->Height());
}

float MissingView::Height() const
{
    float height = HeightWithoutItems + float(viewList.size()) * RowHeight;
    if (placeView->IsActive()) height += PlaceHeight;
    if (remark->IsActive()) height += RemarkHeight;
    return height;
}

void MissingView::Close()
{
    if (instance && instance->IsVisible()) instance->Hide();
}

// Stocks change while it is open: somebody comes home, workshops work on. Work that was to be hurried ends by itself, and so does a
// story whose answer was too dear.
void MissingView::OnFrame()
{
    if (state != DialogState::OPEN || !currentInfo) return;
    if (currentInfo->Follow()) AddItems();
    if (currentInfo->IsOver()) return Hide();
    ShowRemark();
    Object->SetSize({Object->Size().X, Height()});
}

void MissingView::Hide()
{
    MissingManager::OnChange.Remove(this, &MissingView::OnChange);
    DialogView::Hide();
}

void MissingView::OnHideEnd()
{
    DialogView::OnHideEnd();
    ClearItems();
}

void MissingView::Purchase()
{
    const bool isThere = state == DialogState::OPEN || state == DialogState::OPENING;
    if (isThere && offer.IsSeen()) MissingManager::Purchase(currentInfo, false);
}

void MissingView::OnChange(MissingInfo& info)
{
    if (&info != currentInfo.get()) return; // the purchase has led to another question, which this window shows now
    if (info.CanBuy)
        AddItems();
    else
        Hide();
}

void MissingView::ShowPlace()
{
    auto* place = Data::Collection::GetObject(currentInfo->Id.View());
    const Data::DescriptionInfo* words = Data::Collection::GetDescription(place);
    placeView->SetActive(words);
    itemsContainter->SetPosition({0, words ? -14 - PlaceHeight : -14});
    if (!words) return;
    placeImage->Picture = Data::Collection::GetIcon(place);
    placeImage->SetNativeSize();
    placeName->SetText(words->Title.Or(""));
    placeText->SetText(words->Description.Or(""));
}

// Somebody who is out gathering is another way than gems.
void MissingView::ShowRemark()
{
    const auto* rufus = Data::Collection::GetObject<Data::Person>("person_robert");
    bool isOut = rufus && rufus->Assignment && Is<Data::Forage>(rufus->Assignment->Location);
    remark->SetActive(isOut);
    foot->SetPosition({0, isOut ? RemarkHeight : 0});
}

void MissingView::AddItems()
{
    ClearItems();
    auto isGem = [](const MissingItem& line) { return line.Item && line.Item->Id == ResourceId::GEM; };
    const MissingInfo& info = *currentInfo;
    if (info.BuyGems || std::ranges::any_of(info.Cost, isGem))
    {
        MissingItem gems = info.Sum;
        gems.Required = std::max(gems.Required - gems.Available, 0);
        AddItem(gems, info.Sum.Required);
    }
    for (const MissingItem& line : info.Missing)
    {
        auto whole = std::ranges::find(info.Cost, line.Item, &MissingItem::Item);
        if (!isGem(line)) AddItem(line, whole == info.Cost.end() ? line.Required : whole->Required);
    }
    ShowPrice();
}

void MissingView::AddItem(const MissingItem& item, int price)
{
    auto* view = Pool::Named("views").Spawn<MissingItemView>("MissingItem", itemsContainter);
    view->Show(item, std::abs(price));
    viewList.push_back(view);
}

void MissingView::ClearItems()
{
    for (MissingItemView* view : viewList) Pool::Named("views").Return(view->Object);
    viewList.clear();
}

void MissingView::ShowPrice()
{
    constexpr int FetchTheRest = 46011;
    constexpr int Buy = 206;
    const MissingItem& sum = currentInfo->Sum;
    const Data::IconInfo* icons = sum.Item ? sum.Item->IconInfo : nullptr;
    bool hasPrice = !currentInfo->BuyGems && icons;
    bool areSold = ShopManager::HasStore && MissingManager::ParcelFor(sum);
    buttonImage->Object->SetActive(!currentInfo->BuyGems || areSold);
    buttonImage->Picture = hasPrice ? payButtonSprite : buyGemsSprite;
    buttonText->Color = hasPrice ? payTextColor : buyGemsTextColor;
    buttonText->SetText(hasPrice ? fmt::format("{}  {}<i><b><sprite name={}></b></i>", Localization::Get(FetchTheRest),
                                               std::abs(sum.Required), icons->IconId.View())
                                 : Localization::Get(Buy));
}

}
