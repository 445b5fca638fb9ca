#pragma once

#include "engine/core/Node.h"
#include "rules/isles/TempleQuest.h"

namespace Engine
{
class Button;
class Label;
}

namespace ThornwakeIsland
{

// A pool of the temple: corals grow in it until it is full or emptied. It needs the server's time.
class TempleRewardButton : public Engine::Component
{
public:
    Engine::Button* collectButton = nullptr;
    Engine::Label* amountText = nullptr;
    Engine::Label* goOnlineText = nullptr;           // on a ground of its own
    Engine::Node *bar = nullptr, *barBack = nullptr; // the right anchor tells how full it is

    void Begin(const Logic::TempleRewardSettings& settings);

    void OnCreate() override;
    void OnEnable() override;

private:
    Engine::Routine TickEverySecond();
    void Refresh();
    void ShowAmount();
    void ShowBar(double amount);
    void LoadLastTime();
    void Save() const;
    void OnClick();

    const Logic::TempleRewardSettings* pool = nullptr;
    Engine::DateTime lastCollected;
    double currentAmount = 0;
    bool isEmptying = false;
    Engine::RoutineHandle ticking;
};

}
