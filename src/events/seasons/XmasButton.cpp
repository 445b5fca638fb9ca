#include "events/seasons/XmasButton.h"
#include "shop/offers/DailyRewardItemView.h"

#include "events/seasons/XmasRewardView.h"
#include "rules/events/LiveEvents.h"

namespace ThornwakeIsland
{

void XmasButton::OnCreate()
{
    instance = this;
    DailyRewardItemView::PlaceOfSocks = AnimationTarget; // they hang on the fir
    Logic::LiveEvents::OnUpdate.Add(this, &XmasButton::SetLiveEvent);
    Object->SetActive(false);
}

void XmasButton::SetLiveEvent(const Logic::LiveEventTrigger& event)
{
    if (&event == &Logic::LiveEvents::Xmas) Object->SetActive(Logic::LiveEvents::Xmas.IsOn());
}

void XmasButton::ShowInfo()
{
    if (XmasRewardView::instance) XmasRewardView::instance->Show();
}

}
