#pragma once

#include "rules/events/LiveEventTrigger.h"

namespace ThornwakeIsland::Logic
{

// In February roses open a path to a spring. Whoever has found it once has seen all of it.
class ValentinesLiveEvent : public LiveEventTrigger
{
public:
    ValentinesLiveEvent();

    bool IsComplete() const override;

protected:
    void OnReset(std::string_view reset) override;
    void UpdateState() override;

private:
    void LetJennyCome() const;
};

}
