#include "shop/offers/StandardOfferItemView.h"

#include "content/language/Localization.h"
#include "content/store/Collection.h"
#include "engine/draw/Image.h"
#include "engine/letters/Label.h"
#include "rules/work/Hourglass.h"
#include "shop/offers/OfferBuyButtonView.h"
#include "shop/offers/PackItemView.h"
#include "shop/offers/ValuePackManager.h"
#include "ui/stats/TimeStatView.h"
#include "ui/text/DisplayUtil.h"

namespace ThornwakeIsland
{

void StandardOfferItemView::SetData(ValuePackData* pack, bool isOnline)
{
    data = pack;
    online = isOnline;
    Object->SetActive(pack);
    Refresh();
}

void StandardOfferItemView::Refresh()
{
    if (!data) return;
    title->SetText(data->BundleTitle());
    if (description) description->SetText(data->BundleDescription());
    if (portrait) portrait->Override = Data::Collection::GetIcon(data->icon);
    if (itemContainer) PackItemView::Show(lines, data->PackItems(), "PackItemView", itemContainer);
    bool isTaken = data->IsBought();
    goOnline->SetActive(!online);
    timerView->Object->SetActive(online && !isTaken);
    buyButton->Object->SetActive(online && !isTaken);
    if (nextText)
    {
        nextText->Object->SetActive(online && isTaken);
        itemContainer->SetActive(!isTaken);
    }
    buyButton->Show(data->Sku(), data->FullPriceSku(), data->Discount());
}

void StandardOfferItemView::OnFrame()
{
    constexpr int NextOneIn = 46009;
    if (!data) return;
    Engine::DateTime now = Data::Hourglass::ProjectedNow();
    timerView->SetTime(data->settings.start, data->settings.end, now, false);
    if (nextText) nextText->SetText(Localization::Format(NextOneIn, {DisplayUtil::ToString(data->settings.end - now, false, true, false)}));
}

void StandardOfferItemView::OnMoreInfo()
{
    if (data) ValuePackManager::instance->View(*data);
}

void StandardOfferItemView::OnBuyClick()
{
    if (data) ValuePackManager::instance->Buy(*data, ValuePackUseType::BUY_FROM_STANDARD_OFFER_VIEW);
}

}
