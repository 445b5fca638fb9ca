#pragma once

#include "rules/events/LiveEventTrigger.h"
#include "rules/events/XmasRewards.h"

namespace ThornwakeIsland::Logic
{

// The tide brings single socks, and ten elves work for them. Who has hired the last one has done it.
class XmasLiveEvent : public LiveEventTrigger
{
public:
    static constexpr const char* TAG = "chr"; // how pictures of its look are called
    static constexpr const char *NORMAL_SOCK = "part_normal_sock", *GOLDEN_SOCK = "part_golden_sock";

    XmasLiveEvent();

    XmasRewards rewards;
    void ReadRewards(); // as the remote settings have them

    bool IsOn() const { return IsActive() && !IsComplete(); }
    bool IsComplete() const override;
    bool HasFogOfWar() const override { return !IsComplete() && !DisplayCondition(); }

protected:
    void OnReset(std::string_view reset) override;
    void UpdateState() override;

private:
    std::string read; // what the rewards were made from
};

}
