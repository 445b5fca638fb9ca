#pragma once

#include "content/records/Modifier.h"
#include "ui/dialogs/DialogView.h"

#include <functional>

namespace Engine
{
class Button;
class Image;
class Label;
}

namespace ThornwakeIsland
{

enum class DailyRewardType;

// A parcel in a window of its own, for whoever has one to give on some day. In the game the parcels of the day lie among the offers.
class DailyRewardView : public DialogView
{
public:
    static inline Engine::Ref<DailyRewardView> instance;

    // Set by the scene.
    Engine::Label *dayText = nullptr, *rewardTypeText = nullptr, *nextRewardText = nullptr;
    Engine::Image *pack = nullptr, *nextRewardImage = nullptr;
    Engine::Button* collectButton = nullptr;
    Engine::Label* rewardAmountText = nullptr; // takes the button's place

    // Draws what is in a parcel. To be set before the window is shown; it is asked once, when the player opens the parcel.
    std::function<Data::ItemModifier(DailyRewardType)> Reward;

    void Show(int day, DailyRewardType current, DailyRewardType next); // the first day is 0
    void OnCollect();

    void OnCreate() override;

protected:
    using DialogView::Show;
    void OnHideEnd() override;

private:
    Engine::Routine Open(Data::ItemModifier reward);

    DailyRewardType type{};
    Engine::RoutineHandle flow;
};

}
