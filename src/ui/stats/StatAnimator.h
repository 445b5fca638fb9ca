#pragma once

#include "content/records/Amount.h"
#include "engine/core/tweens/Tween.h"
#include "ui/views/BasicView.h"

#include <functional>

namespace ThornwakeIsland
{

// Lets the figures of an amount run to their new values instead of jumping there. It sits beside the view that shows them,
// which redraws in onUpdate.
class StatAnimator : public BasicView
{
public:
    float duration = 0.5f; // seconds
    std::function<void()> onUpdate;

    // The first value is there at once, and all end on whole numbers.
    void SetChange(const Data::Change& to);

    // Holds back a movement that runs, or one that begins within this time: for icons that still fly.
    void SetDelay(float seconds);

    // As shown now.
    float Current() const { return currentChange.Current; }
    float Max() const { return currentChange.Max; }
    float Min() const { return currentChange.Min; }
    float Progress() const { return progress; } // 0 to 1

    void Clear() override;

private:
    void Start(float wait);
    void Show(float share); // of the way from prevChange to nextChange

    Data::Change prevChange, nextChange;
    Data::Change currentChange{-1, 0, 0}; // until the first value
    float progress = 0;
    double heldUntil = 0;
    bool isHeld = false; // the movement hasn't begun
    Engine::Tween tween;
};

}
