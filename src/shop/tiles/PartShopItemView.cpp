#include "shop/tiles/PartShopItemView.h"

#include "content/store/Collection.h"
#include "engine/draw/Image.h"
#include "engine/letters/Label.h"

namespace ThornwakeIsland
{

void PartShopItemView::Refresh()
{
    if (!m_CostGain) return;
    priceText->SetText(m_CostGain->GainValue.Value() + "x");
    icon->Picture = Data::Collection::GetIcon(Data::Collection::GetObject(m_CostGain->GainId.View()));
    icon->SetNativeSize();
    icon->Object->SetSize(icon->Object->Size() * 2);
}

}
