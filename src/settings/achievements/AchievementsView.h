#pragma once

#include "ui/dialogs/DialogView.h"

#include <vector>

namespace Engine
{
class ScrollView;
}

namespace ThornwakeIsland
{

class AchievementItem;

// What the player may be proud of, a row each, with the gems that it brings.
class AchievementsView : public DialogView
{
public:
    static inline Engine::Ref<AchievementsView> instance;

    Engine::ScrollView* scrollRect = nullptr;

    void OnCreate() override;
    void OnFrame() override;

protected:
    void OnShowStart() override;
    void OnHideEnd() override;

private:
    void AddItems();
    void ClearItems();

    std::vector<AchievementItem*> items;
    AchievementItem* claimable = nullptr; // the first whose gems wait
    double lookUntil = 0;                 // for how long the list glides there after it has opened
};

}
