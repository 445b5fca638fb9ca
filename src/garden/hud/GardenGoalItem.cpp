#include "garden/hud/GardenGoalItem.h"

#include "engine/core/tweens/Tweens.h"
#include "engine/draw/Image.h"
#include "engine/letters/Label.h"
#include "garden/GardenController.h"

#include <fmt/format.h>

namespace ThornwakeIsland::Gardens
{

using namespace Engine;

GardenGoalItem* GardenGoalItem::Init(const GardenController& garden, const GardenLevelGoal& wanted)
{
    goal = &wanted;
    const GardenProduceConfig* produce = garden.growth.GetProduce(goal->produce);
    icon->Picture = produce ? produce->iconMini : nullptr;
    icon->SetNativeSize();
    icon->SetEnabled(produce != nullptr);
    StopMoving();
    CommitScore();
    return this;
}

void GardenGoalItem::CommitScore()
{
    bool isMet = goal->amount >= goal->target;
    text->SetText(fmt::format("{}/{}", goal->amount, goal->target));
    text->Object->SetActive(!isMet);
    check->Object->SetActive(isMet);
}

Node* GardenGoalItem::BlinkTarget()
{
    return icon->Object;
}

void GardenGoalItem::Blink()
{
    CommitScore();
    StopMoving();
    for (Node* node : {icon->Object, text->Object, check->Object}) Tweens::PunchScale(node, {0.5f, 0.5f}, 0.3f);
}

void GardenGoalItem::StopMoving()
{
    for (Node* node : {icon->Object, text->Object, check->Object})
    {
        Tweens::Kill(node);
        node->SetScale({1, 1});
    }
}

void GardenGoalItem::Destroy()
{
    StopMoving();
    goal = nullptr;
    Poolable::Destroy();
}

}
