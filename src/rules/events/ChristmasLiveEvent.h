#pragma once

#include "rules/events/LiveEventTrigger.h"

namespace ThornwakeIsland::Logic
{

// Brings the sedan chair, when a calendar names this event. It has no places and no stories; those are in XmasLiveEvent.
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
