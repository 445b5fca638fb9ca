#pragma once

#include "garden/board/effects/IBlinkable.h"
#include "garden/board/pool/Poolable.h"

namespace Engine
{
class Image;
class Label;
}

namespace ThornwakeIsland::Gardens
{

class GardenController;
struct GardenLevelGoal;

// Something that the level wants, and how much of it there is. It counts a harvest when that has flown here.
class GardenGoalItem : public Poolable, public IBlinkable
{
public:
    Engine::Image* icon = nullptr;
    Engine::Image* check = nullptr;
    Engine::Label* text = nullptr;

    // The goal belongs to the level, and the item goes before it does.
    GardenGoalItem* Init(const GardenController& garden, const GardenLevelGoal& goal);
    void CommitScore();
    void Destroy() override;

    const GardenLevelGoal* Goal() const { return goal; }
    Engine::Node* BlinkTarget() override;
    void Blink() override;

protected:
    void StopMoving();

private:
    const GardenLevelGoal* goal = nullptr;
};

}
