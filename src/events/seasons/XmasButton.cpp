#include "events/seasons/XmasButton.h"

#include "events/seasons/XmasRewardView.h"
#include "rules/events/LiveEvents.h"
#include "shop/offers/Parcels.h"

namespace ThornwakeIsland
{

void XmasButton::OnCreate()
{
    instance = this;
    Parcels::PlaceOfSocks = AnimationTarget;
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
