#pragma once

#include "rules/managers/LaborGain.h"
#include "ui/dialogs/DialogView.h"

#include <functional>
#include <memory>
#include <vector>

namespace Engine
{
class Label;
class ScrollView;
}

namespace ThornwakeIsland
{

class LaborGainItem;

// Tells what was made while nobody played. The player has it when this closes.
class LaborTrackerView : public DialogView
{
public:
    static inline Engine::Ref<LaborTrackerView> instance;

    Engine::ScrollView* scrollRect = nullptr; // a row for each product
    Engine::Label* timeText = nullptr;        // how long it was
    Engine::Node* watchAdButton = nullptr;    // brings half as much again
    Engine::Label* watchAdText = nullptr;

    // Shows a gain; if that is shown already, what is in it now. A gain that is empty or was given
    // closes the dialog. Without an instance nothing is shown, and the gain waits for the next start.
    static void Show(std::shared_ptr<Logic::LaborGain> gain, std::function<void()> onComplete);

    // Whether players who come back have read of it, or there is nothing to read.
    static bool IsDone();

    void Show() override;
    void OnShadeClick() override {}
    void Unload() override; // drops the gain: it belongs to a game that has gone
    void WatchAd();

    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override;

protected:
    void OnHideStart() override, OnHideEnd() override;

private:
    void Refresh();
    void OnReward(bool isWatched);
    void OfferMore(); // shows that button if this wasn't given yet, there is room for it, and something to watch
    float Height() const;
    void ClearRows();

    std::vector<LaborGainItem*> rows;
    std::shared_ptr<Logic::LaborGain> laborGain;
    std::function<void()> complete;
};

}
