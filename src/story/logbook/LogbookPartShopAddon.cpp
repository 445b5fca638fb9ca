/*
 * Sells the parts of a place's search, one per slot. UpdateAddon draws the slots anew from the
 * data; a purchase starts in BuyItem, goes through BuyPart and ends in Take, which empties the
 * part and draws again. A part counts as still to be found while its amount is full, so emptying
 * it is what takes its buy button away.
 */
#include "story/logbook/LogbookPartShopAddon.h"

#include "content/records/DescriptionInfo.h"
#include "content/records/items/Item.h"
#include "content/records/places/Explore.h"
#include "content/store/Collection.h"
#include "engine/draw/Image.h"
#include "engine/letters/Label.h"
#include "rules/helpers/BaseExtension.h"
#include "rules/helpers/ItemExtension.h"
#include "rules/helpers/LocationExtension.h"
#include "rules/shop/ShopManager.h"
#include "shop/PartPurchase.h"
#include "ui/views/GameMember.h"

#include <cmath>
#include <fmt/format.h>

namespace ThornwakeIsland
{

using namespace Engine;
using namespace Logic;

// With three parts, index 3 gives null, as does a place without a search.
Data::ItemAmount* LogbookPartShopAddon::PartAt(size_t index) const
{
    const List<Data::ItemAmount*>* parts = data && data->Search ? &data->Search->Parts : nullptr;
    return parts && index < size_t(parts->Count()) ? (*parts)[int(index)] : nullptr;
}

void LogbookPartShopAddon::UpdateAddon()
{
    for (size_t i = 0; i < slots.size(); ++i) UpdateItem(i);
}

void LogbookPartShopAddon::UpdateItem(size_t index)
{
    const Slot& slot = slots[index];
    const Data::ItemAmount* part = PartAt(index);
    bool isHidden = part && BaseExtension::IsFull(part); // still to be found
    slot.view->Picture = part ? existsPartSprite : noPartSprite;
    slot.back->Object->SetActive(part);
    slot.text->Object->SetActive(part);
    slot.button->SetActive(isHidden);
    if (!part) return;

    slot.back->Picture = isHidden ? canBuyPartSprite : hasPartSprite;
    slot.image->Picture = Data::Collection::GetIcon(part->Item);
    slot.image->SetNativeSize();
    slot.text->SetText(part->Item->DescriptionInfo ? part->Item->DescriptionInfo->Title.View() : "");
    ShopCostGain* pair = ShopManager::GetCostGainForObject(part->Item);
    float price = pair && pair->CostItemModifier ? BaseExtension::Add(*pair->CostItemModifier).Current : 0;
    // A cost of -5 is shown as 5; without a cost the price is 0.
    slot.price->SetText(fmt::format("{} <b><i><sprite name=icons_diamond_min></i></b>", std::abs(price)));
}

void LogbookPartShopAddon::BuyItem(size_t index)
{
    Data::ItemAmount* part = PartAt(index);
    if (!part) return;
    // Looks the part up again by slot: meanwhile the view may be gone, show another place, or the
    // part may have been found.
    auto isWanted = [self = Ref(this), index, part] { return self && self->PartAt(index) == part && BaseExtension::IsFull(part); };
    BuyPart(part->Item, isWanted, [this, part] { Take(*part); });
}

static void Finish(Data::Amount*& amount, List<Data::ItemAmount*>& cost)
{
    amount = New<Data::Amount>();
    // One of one, so the amount counts as full.
    amount->Max = amount->RawCurrent = 1;
    cost = List<Data::ItemAmount*>::Empty();
}

void LogbookPartShopAddon::Take(Data::ItemAmount& part)
{
    ItemExtension::ChangeToEmpty(&part);
    // Asked after the part is emptied, so that the last purchase can end the search.
    if (!LocationExtension::HasAvailableParts(data))
    {
        Finish(data->Amount, data->Cost);
        Finish(data->Search->Amount, data->Search->Cost);
        GameMember::Redraw(Place::ExploreView);
    }
    UpdateAddon();
}

}
