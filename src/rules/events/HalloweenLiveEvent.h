#pragma once

#include "rules/events/LiveEventTrigger.h"

namespace ThornwakeIsland::Logic
{

// The Late Passengers. What a player has found for the ritual is kept, so each year goes on where the one before ended.
class HalloweenLiveEvent : public LiveEventTrigger
{
public:
    static constexpr const char* TAG = "halloween"; // how pictures of its look are called

    HalloweenLiveEvent();

    bool IsComplete() const override { return HaveUn(); }
    bool HaveUn() const; // the ritual has set him free

protected:
    void OnEventActive() override;
    void OnEventEnded() override;
    void OnReset(std::string_view reset) override;
    void UpdateState() override;

private:
    void BeginAfterRitual() const;
    void BeginStory() const;
};

}
