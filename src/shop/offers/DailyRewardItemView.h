#pragma once

#include "content/records/Modifier.h"
#include "engine/core/tweens/Sequence.h"
#include "ui/views/BasicView.h"

#include <array>
#include <vector>

namespace Engine
{
class Image;
class Label;
struct Sprite;
}

namespace ThornwakeIsland
{

class DailyReward;

// The parcel that came today, with all days of a streak below it. Opened, it stays open until the next one comes.
class DailyRewardItemView : public BasicView
{
public:
    // Set by the template.
    Engine::Image* pack = nullptr;
    Engine::Label *dayText = nullptr, *rewardTypeText = nullptr;
    Engine::Node *closed = nullptr, *opened = nullptr; // what stands beside the parcel before, and after
    Engine::Label *rewardAmountText = nullptr, *nextRewardText = nullptr;
    Engine::Image* nextRewardImage = nullptr;
    std::vector<Engine::Image*> days;
    std::array<Engine::Sprite*, 3> dayMarks{}; // common, rare, epic
    Engine::Node* today = nullptr;             // a frame around one of them

    static inline Engine::Ref<Engine::Node> PlaceOfSocks; // won socks fly there; set by XmasButton, on whose tree they hang

    void SetData(DailyReward* reward);
    void OnCollect();

    void Refresh() override;
    void OnFrame() override;
    void OnDisable() override;

private:
    Engine::Routine Open(Data::ItemModifier reward);
    void ShowPack(bool isOpen);
    void ShowDays();
    void Jump(bool on);
    void Fly(const Data::ItemModifier& reward);

    DailyReward* data = nullptr;
    Engine::RoutineHandle flow;
    Engine::Sequence jump;
};

}
