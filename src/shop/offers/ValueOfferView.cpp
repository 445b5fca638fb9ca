#include "shop/offers/ValueOfferView.h"

#include "engine/input/ScrollView.h"
#include "engine/layout/Layout.h"
#include "shop/offers/DailyRewardItemView.h"
#include "shop/offers/GemOfferItemView.h"
#include "shop/offers/StandardOfferItemView.h"
#include "shop/offers/ValuePackManager.h"

#include <algorithm>

namespace ThornwakeIsland
{

void ValueOfferView::OnCreate()
{
    DialogView::OnCreate();
    instance = this;
}

void ValueOfferView::UpdateContent(const Offers& offers)
{
    dailyRewardView->SetData(offers.Reward, offers.IsOnline);
    standardView->SetData(offers.Standard, offers.IsOnline);
    dailyPackView->SetData(offers.Daily, offers.IsOnline);
    gemView->SetData(offers.Gems, offers.IsOnline);
}

void ValueOfferView::Show()
{
    scrollRect->Content->SetPosition({0, 0});
    scrollRect->Velocity = {};
    constexpr float Highest = 428;
    Object->SetActive(true); // to be measured
    Engine::Layout::Now(*scrollRect->Content);
    Grow(std::min(scrollRect->Content->Size().Y + Frame, Highest));
}

}
