#include "ui/stats/ItemStatViews.h"

#include "content/records/items/Item.h"
#include "content/store/Collection.h"
#include "engine/layout/LayoutElement.h"
#include "engine/letters/Label.h"
#include "ui/text/DisplayUtil.h"

namespace ThornwakeIsland
{

using Data::Collection;

void ItemAmountStatView::SetItemAmount(Data::ItemAmount* amount, Logic::ResourceChangeType newType)
{
    itemAmount = amount;
    type = newType;
    Refresh();
}

void ItemAmountStatView::Refresh()
{
    if (!itemAmount) return;
    bool isGain = type == Logic::ResourceChangeType::Gain;
    SetIconSprite(Collection::GetIcon(itemAmount->Item, Collection::IconType::Group));
    SetFullSprite(isGain ? gainSprite : Logic::ItemExtension::CanPay(itemAmount) ? costHaveSprite : costMissingSprite);
    statText->SetText(DisplayUtil::ToString(isGain ? itemAmount->Current() : -itemAmount->Max, 0, showCurrent, showMax, showSign));
}

void ItemModifierStatView::SetItemModifier(const Data::ItemModifier& modifier)
{
    SetIconSprite(Collection::GetIcon(modifier.Item, Collection::IconType::Group));
    statText->SetText(DisplayUtil::ToString(modifier.Current, 0, true, false, true));
}

void ItemModifierStatView::SetStock(const Data::Item& item)
{
    SetIconSprite(Collection::GetIcon(&item, Collection::IconType::Group));
    statText->SetText(DisplayUtil::ToString(item.Amount->Current(), 0, true, false, false));
}

void LaborProductionStatView::SetItemModifier(const Data::ItemModifier& modifier)
{
    SetIconSprite(Collection::GetIcon(modifier.Item, Collection::IconType::Group));
    statText->SetText(DisplayUtil::ToString(modifier));
}

void SpacerStatView::SetSpace(int height)
{
    Object->Get<Engine::LayoutElement>()->Preferred.Y = float(height);
}

}
