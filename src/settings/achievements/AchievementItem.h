#pragma once

#include "engine/core/Event.h"
#include "engine/core/Node.h"

#include <vector>

namespace Engine
{
class Label;
}

namespace ThornwakeIsland
{

class Achievement;

// A row of the achievements: how far it is, then its gems to claim, then a mark that it is done.
class AchievementItem : public Engine::Component
{
public:
    Engine::Event<> OnComplete; // its reward was claimed

    Engine::Label *textTitle = nullptr, *textDescription = nullptr;
    Engine::Label *textBar = nullptr, *textReward = nullptr, *textClaim = nullptr;
    Engine::Node* barFull = nullptr;
    std::vector<Engine::Node*> stars;
    Engine::Node *holderReward = nullptr, *holderClaim = nullptr, *holderComplete = nullptr, *holderBar = nullptr; // shown one by one

    void Init(Achievement& achievement);
    void OnClaimReward();
    void Destroy(); // forgets its achievement

private:
    void OnUpdate(bool completed, bool claimed);

    Achievement* achievement = nullptr;
};

}
