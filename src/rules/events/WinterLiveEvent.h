#pragma once

#include "rules/events/LiveEventTrigger.h"

namespace ThornwakeIsland::Logic
{

// Snow falls behind a hedge, where a yeti and a dragon want to go home. The way there stays open when winter is over.
class WinterLiveEvent : public LiveEventTrigger
{
public:
    WinterLiveEvent();

    bool IsActive() const override;
    bool IsComplete() const override { return HaveYeti() || HaveDragon(); }
    bool HasConditions() const override;
    bool HasFogOfWar() const override { return !IsActive() && !IsComplete() && !HasConditions(); }
    bool HaveYeti() const; // has gone home content
    bool HaveDragon() const;

    void Reward(std::string_view story, Data::Base* origin) override; // told once, while winter isn't over

protected:
    void OnEventEnded() override;
    void UpdateState() override;
};

}
