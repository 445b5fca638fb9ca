#include "shop/PartPopupView.h"

#include "content/records/DescriptionInfo.h"
#include "content/records/items/Item.h"
#include "content/store/Collection.h"
#include "engine/draw/Image.h"
#include "engine/input/Button.h"
#include "engine/letters/Label.h"
#include "rules/helpers/ItemExtension.h"
#include "rules/shop/ShopManager.h"
#include "shop/PartPurchase.h"
#include "ui/dialogs/GameNavigation.h"
#include "ui/messages/PopupManagerView.h"
#include "ui/text/DisplayUtil.h"
#include "ui/views/GameMember.h"

#include <utility>

namespace ThornwakeIsland
{

using namespace Engine;

void PartPopupView::CreatePartPopup(Data::Part* part)
{
    if (part)
        PopupManagerView::Open<PartPopupView>(part->Id.View(), "PartPopupView", [part](PartPopupView& popup) { popup.SetTarget(part); });
}

void PartPopupView::SetTarget(Data::Base* object)
{
    target = object;
    stock = Logic::ItemExtension::Available(As<Data::Item>(target));
    Refresh();
}

// Somebody may come home with the part while it is on offer.
void PartPopupView::OnFrame()
{
    int before = std::exchange(stock, Logic::ItemExtension::Available(As<Data::Item>(target)));
    if (target && stock > before) GameNavigation::Back(Object);
}

void PartPopupView::Clear()
{
    target = nullptr;
    costGain = nullptr;
}

static std::string PriceOf(Logic::ShopCostGain* pair)
{
    std::string price;
    for (const ShopManager::PriceTag& tag : ShopManager::GetPriceTags(pair)) price += DisplayUtil::ToString(tag);
    return price;
}

void PartPopupView::Refresh()
{
    auto* item = As<Data::Item>(target);
    costGain = ShopManager::GetCostGainForObject(target);
    buyButton->Object->SetActive(costGain);
    if (costGain) buyText->SetText(PriceOf(costGain));

    const Data::DescriptionInfo* words = item ? item->DescriptionInfo : nullptr;
    titleText->SetText(words ? words->Title.View() : "");
    descriptionText->SetText(words ? words->Description.View() : "");
    image->Override = Data::Collection::GetIcon(target);
    if (image->Override) image->SetNativeSize();
}

void PartPopupView::OnBuy()
{
    auto isWanted = [self = Ref(this), part = target] { return self && self->target == part; };
    auto close = [this]
    {
        GameMember::Redraw(Place::BuildView);
        GameNavigation::Back(Object);
    };
    BuyPart(target, isWanted, close);
}

}
