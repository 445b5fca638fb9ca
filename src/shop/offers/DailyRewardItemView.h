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
    Engine::Node* goOnline = nullptr;          // stands there instead of the key and the time as long as there is no network

    void SetData(DailyReward* reward, bool isOnline);
    void OnCollect();

    void Refresh() override;
    void OnFrame() override;
    void OnDisable() override;

private:
    Engine::Routine Open(Data::ItemModifier reward);
    void ShowPack(bool isOpen);
    void ShowDays();
    void Jump(bool on);

    DailyReward* data = nullptr;
    bool online = true;
    Engine::RoutineHandle flow;
    Engine::Sequence jump;
};

}
