#include "shop/offers/ValuePackView.h"

#include "engine/layout/Layout.h"
#include "engine/letters/Label.h"
#include "rules/work/Hourglass.h"
#include "shop/offers/OfferBuyButtonView.h"
#include "shop/offers/ValuePackContent.h"
#include "shop/offers/ValuePackManager.h"
#include "ui/dialogs/GameNavigation.h"
#include "ui/stats/TimeStatView.h"

namespace ThornwakeIsland
{

using namespace Engine;

void ValuePackView::OnCreate()
{
    DialogView::OnCreate();
    instance = this;
}

void ValuePackView::Show(ValuePackData& pack)
{
    data = &pack;
    packNameText->SetText(pack.BundleTitle());
    buyButton->Show(pack.Sku(), pack.FullPriceSku(), pack.Discount());
    Object->SetActive(true); // to be measured
    content->UpdateContent(pack);
    Layout::Now(*content->Object);
    Grow(content->Object->Size().Y + Padding);
}

void ValuePackView::OnFrame()
{
    if (!data || state == DialogState::CLOSING) return;
    DateTime now = Data::Hourglass::ProjectedNow();
    if (data->IsBought() || now > data->settings.end) return GameNavigation::Back(Object);
    timeLeft->SetTime(data->settings.start, data->settings.end, now, false);
}

void ValuePackView::OnBuyClick()
{
    if (!data || state == DialogState::CLOSING) return;
    ValuePackManager::instance->Buy(*data, ValuePackUseType::BUY_FROM_VIEW);
    GameNavigation::Back(Object);
}

void ValuePackView::OnHideEnd()
{
    DialogView::OnHideEnd();
    Unload();
}

void ValuePackView::Unload()
{
    content->Clear();
    data = nullptr;
}

}
