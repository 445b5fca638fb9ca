#pragma once

#include "engine/core/Node.h"
#include "rules/garden/GardenTypes.h"

#include <vector>

namespace Engine
{
class Image;
class Label;
struct Sprite;
}

namespace ThornwakeIsland::Gardens
{

class GardenController;
class GardenGoalItem;
struct IBlinkable;

// Above the bed: which level it is, what it wants and pays, and how many moves are left.
class GardenHeader : public Engine::Component
{
public:
    Engine::Image* rewardImage = nullptr;
    Engine::Label *levelText = nullptr, *movesText = nullptr;
    Engine::Node* goalHolder = nullptr;
    Engine::Node* card = nullptr; // takes all the room when moves aren't counted
    Engine::Node* movesObject = nullptr;
    float besideCard = 0; // what the moves take of the card's room
    Engine::Image* moveImage = nullptr;
    Engine::Sprite* moveWarning = nullptr; // in place of moveImage when hardly any are left
    Engine::Rgba colorMoves, colorWarning;
    Engine::Node* rewardGenieTarget = nullptr; // where won cards fly to

    void Init(GardenController& garden);
    IBlinkable* GetProduceTarget(GardenProduceType produce) const; // the goal that counts that, or null
    void Destroy();

private:
    void OnLevelUpdate();
    void OnScoreUpdate();
    void CommitScore();
    void ShowReward();
    void ShowLevel();
    void ShowGoals();
    void ClearGoals();
    void StopMoves();

    GardenController* garden = nullptr;
    std::vector<GardenGoalItem*> goalItems; // in the level's order
    int prevMoves = 0;
};

}
