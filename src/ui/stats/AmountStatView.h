#pragma once

#include "content/records/Amount.h"
#include "ui/stats/StatView.h"

namespace ThornwakeIsland
{

class StatAnimator;

// A bar that fills with an amount, and tells how much it is, or that it is full or empty.
class AmountStatView : public StatView
{
public:
    static constexpr const char* Template = "AmountStatView";

    Engine::Image* hintBarImage = nullptr; // set by the template: what is about to be added
    bool useDoneWhenFull = false, useEmptyWhenEmpty = false;

    void SetAmount(const Data::Amount* amount);
    void SetFutureAmount(float more); // shown as a hint beyond the bar; nothing while the view is hidden
    void SetFlickering(bool on);      // of that hint
    void SetDifSprite(Engine::Sprite* sprite);

    using StatView::Refresh;
    void Refresh() override;
    void Clear() override;

private:
    const Data::Amount* amount = nullptr;
    StatAnimator* statAnimator = nullptr;
};

}
