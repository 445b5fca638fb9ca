#pragma once

#include "ui/dialogs/DialogView.h"

#include <array>

namespace ThornwakeIsland
{

// Two pages about the Long Weald.
class WinterRewardView : public DialogView
{
public:
    static inline Engine::Ref<WinterRewardView> instance;

    // Set by the scene.
    std::array<Engine::Node*, 2> pages{};
    std::array<Engine::Node*, 2> buttons{}; // below them: on, and out

    void Show() override;
    void OnNextClick() { SetPage(1); }

    void OnCreate() override;

private:
    void SetPage(size_t id);
};

}
