#include "shop/offers/GemOfferItemView.h"

#include "engine/input/Button.h"
#include "engine/letters/Label.h"
#include "rules/work/Hourglass.h"
#include "shop/offers/OfferBuyButtonView.h"
#include "shop/offers/PackItemView.h"
#include "shop/offers/ValuePackGemData.h"
#include "shop/store/BillingManager.h"
#include "ui/stats/TimeStatView.h"

namespace ThornwakeIsland
{

void GemOfferItemView::SetData(ValuePackGemData* pack, bool isOnline)
{
    data = pack;
    online = isOnline;
    Object->SetActive(pack);
    Refresh();
}

void GemOfferItemView::Refresh()
{
    if (!data) return;
    title->SetText(data->BundleTitle());
    PackItemView::Show(lines, data->PackItems(), "GemPackItemView", itemContainer);
    goOnline->SetActive(!online);
    timerView->Object->SetActive(online);
    std::vector<GemPackItemData> offers = data->GemItems();
    for (size_t i = 0; i < lines.size(); ++i)
    {
        lines[i]->SetOnline(online);
        OfferBuyButtonView* buy = lines[i]->buy;
        buy->Show(offers[i].sku);
        buy->button->Clicked.RemoveAll(this);
        buy->button->Clicked.Add(this,
                                 [sku = offers[i].sku]
                                 {
                                     if (BillingManager* store = BillingManager::instance.Get()) store->Purchase(sku);
                                 });
    }
}

void GemOfferItemView::OnFrame()
{
    if (data) timerView->SetTime(data->settings.start, data->settings.end, Data::Hourglass::ProjectedNow(), false);
}

}
