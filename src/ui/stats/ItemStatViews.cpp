#include "ui/stats/ItemStatViews.h"

#include "content/records/items/Item.h"
#include "content/store/Collection.h"
#include "engine/draw/Label.h"
#include "ui/text/DisplayUtil.h"

namespace ThornwakeIsland
{

void ItemModifierStatView::SetItemModifier(const Data::ItemModifier& modifier)
{
    SetIconSprite(Data::Collection::GetIcon(modifier.Item, Data::Collection::IconType::Group));
    statText->SetText(DisplayUtil::ToString(modifier.Current, 0, true, false, true));
}

}
