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

    // Of a gain that it shows already it shows what is in it now. One that is empty or was given closes it. Without this dialog
    // nobody is told, and the gain waits for the next start.
    static void Show(std::shared_ptr<Logic::LaborGain> gain, std::function<void()> onComplete);

    void Show() override;
    void OnShadeClick() override {}
    void Unload() override; // nobody gets what belongs to another game
    void WatchAd();

    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override;

protected:
    void OnHideEnd() override;

private:
    void Refresh();
    void OnReward(bool isWatched);
    void OfferMore(); // as long as that wasn't given, there is room for it, and something to watch
    float Height() const;
    void ClearRows();

    std::vector<LaborGainItem*> rows;
    std::shared_ptr<Logic::LaborGain> laborGain;
    std::function<void()> complete;
};

}
