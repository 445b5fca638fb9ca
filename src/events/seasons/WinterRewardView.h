#pragma once

#include "ui/dialogs/DialogView.h"

#include <array>
#include <vector>

namespace ThornwakeIsland
{

class WinterRewardViewItem;

// Two pages about the Long Weald, and a third with what there is for whom.
class WinterRewardView : public DialogView
{
public:
    static inline Engine::Ref<WinterRewardView> instance;

    // Set by the scene.
    std::array<Engine::Node*, 3> pages{};
    Engine::Node* holder = nullptr; // of the rows on the third
    Engine::Node *nextButton = nullptr, *okButton = nullptr;

    void Show() override;
    void OnNextClick();
    void OnShadeClick() override {}

    void OnCreate() override;

protected:
    void OnHideEnd() override;

private:
    void SetPage(size_t id);
    void ClearItems();

    std::vector<WinterRewardViewItem*> items;
    size_t page = 0;
};

}
