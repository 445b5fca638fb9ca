#pragma once

#include "rules/events/LiveEventTrigger.h"

namespace ThornwakeIsland::Logic
{

// The Christmas of older calendars, in which the sedan chair came. It has no places and no stories; XmasLiveEvent has taken its place.
class ChristmasLiveEvent : public LiveEventTrigger
{
public:
    ChristmasLiveEvent();

    bool IsComplete() const override;

protected:
    void OnEventActive() override;
    void OnEventEnded() override;
    void UpdateState() override;
};

}
