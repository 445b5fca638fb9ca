#pragma once

#include "rules/events/LiveEventTrigger.h"

namespace ThornwakeIsland::Logic
{

// What there is for those who look after a place of the Long Weald.
struct WinterReward
{
    const char *locationId, *rewardId;
    int titleId, subtitleId; // the place, and what it is
    const char* rewardIcon;
    bool unlocked = false;  // the place is open
    bool completed = false; // it has come
};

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

    std::vector<WinterReward> GetRewards() const;
    void Reward(std::string_view story, Data::Base* origin) override; // told once, while winter isn't over

protected:
    void OnEventEnded() override;
    void UpdateState() override;
};

}
