#pragma once

#include "garden/board/pool/Poolable.h"

#include <string>
#include <vector>

namespace Engine
{
class Image;
class Label;
struct Sprite;
}

namespace ThornwakeIsland::Gardens
{

class GameGarden;

// Something that a level wants or pays.
class GardenPopupLevelStartItem : public Poolable
{
public:
    Engine::Image* icon = nullptr;
    Engine::Label *text = nullptr, *textSub = nullptr;

    void Init(Engine::Sprite* picture, const std::string& words, const std::string& second, bool isNumber);
};

// What is ahead, on the note before a level: a row of goals, or the reward.
class GardenPopupLevelStart : public Poolable
{
public:
    Engine::Node* holder = nullptr;
    Engine::Label* flagText = nullptr;

    void AddGoals(const GameGarden& garden);
    void AddReward(const GameGarden& garden);
    void Destroy() override;

private:
    void Add(Engine::Sprite* picture, const std::string& words, const std::string& second, bool isNumber);
    void SlideInSoon(float delay);
    Engine::Routine SlideIn(float delay);

    std::vector<GardenPopupLevelStartItem*> items;
};

}
