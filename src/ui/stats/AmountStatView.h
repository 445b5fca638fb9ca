#pragma once

#include "content/records/Amount.h"
#include "ui/stats/StatAnimator.h"
#include "ui/stats/StatView.h"

namespace ThornwakeIsland
{

// A bar that fills with an amount, and tells how much it is, or that it is full or empty.
class AmountStatView : public StatView
{
public:
    static constexpr const char* Template = "AmountStatView";

    Engine::Image* hintBarImage = nullptr;                   // set by the template; on a ground of its own colour
    bool useDoneWhenFull = false, useEmptyWhenEmpty = false; // says so instead of the number, until Clear

    void SetAmount(const Data::Amount* amount);
    void SetFutureAmount(float more);                // a hint beyond the bar; nothing while the view is hidden
    void SetFlickering(bool on) { flickering = on; } // lets that hint flicker

    void OnCreate() override;
    void OnEnable() override { UpdateProgress(); }
    void OnFrame() override;
    void Refresh() override;
    void Clear() override;

private:
    void UpdateProgress();
    Engine::Routine PullHint(float to);

    const Data::Amount* amount = nullptr;
    StatAnimator* statAnimator = nullptr;
    float currentHintAmount = 0; // as a share of the bar
    float futureHintAmount = 0;  // where that is going
    Engine::RoutineHandle pull;
    bool flickering = false;
};

}
