#include "garden/hud/GardenHeader.h"

#include "engine/core/tweens/Tweens.h"
#include "engine/draw/Image.h"
#include "engine/letters/Label.h"
#include "garden/GardenController.h"
#include "garden/board/pool/Pooler.h"
#include "garden/hud/GardenGoalItem.h"

#include <algorithm>
#include <fmt/format.h>

namespace ThornwakeIsland::Gardens
{

using namespace Engine;

void GardenHeader::Init(GardenController& controller)
{
    garden = &controller;
    garden->model->OnLevelUpdate.Add(this, &GardenHeader::OnLevelUpdate);
    garden->model->OnCommitScore.Add(this, &GardenHeader::CommitScore);
    OnLevelUpdate();
}

void GardenHeader::OnLevelUpdate()
{
    ClearGoals();
    GardenLevel* level = garden->model->level.get();
    if (!level) return;
    ShowReward();
    ShowLevel();
    movesObject->SetActive(level->movesMax > 0);
    card->SetSizeDelta({level->movesMax > 0 ? -besideCard : 0, 0});
    ShowGoals();
    StopMoves();
    prevMoves = level->moves;
    level->OnScoreUpdate.Add(this, &GardenHeader::OnScoreUpdate);
    OnScoreUpdate();
}

// A winter garden shows no reward when the story pays it.
void GardenHeader::ShowReward()
{
    const GardenRewardConfig* reward = garden->growth.GetRewardConfig(garden->model->level->reward);
    rewardImage->Object->SetActive(reward && !(garden->growth.IsWinter() && reward->unlockId.starts_with("C_U")));
    if (!reward) return;
    rewardImage->Picture = garden->growth.IsWinter() ? reward->iconHeader : reward->icon;
    rewardImage->SetNativeSize();
}

void GardenHeader::ShowLevel()
{
    GardenModel& model = *garden->model;
    if (!garden->growth.IsWinter())
        levelText->SetText(fmt::format("{}", model.level->level));
    else if (model.level->groupId.empty())
        levelText->SetText(fmt::format("{}", model.LevelInGroup()));
    else
        levelText->SetText(fmt::format("{}/{}", model.LevelInGroup(), model.TotalLevelsInGroup()));
}

// Goals stand closer together when there are many.
void GardenHeader::ShowGoals()
{
    constexpr float Widest = 58, Gap = 4;
    const std::vector<GardenLevelGoal>& goals = garden->model->level->goals;
    float step = std::min(Widest + Gap, (goalHolder->Size().X + Gap) / float(goals.size()));
    float gap = step < Widest ? 1 : Gap;
    for (const GardenLevelGoal& goal : goals)
    {
        const bool hasStar = goal.produce == GardenProduceType::POINT && !garden->growth.IsWinter();
        auto* item = Pooler::Spawn<GardenGoalItem>(hasStar ? "GardenGoalPointItem" : "GardenGoalItem", goalHolder);
        if (!item) continue;
        item->Object->SetSize({step - gap, item->Object->Size().Y});
        item->Object->SetPosition({step * float(goalItems.size()), 0});
        goalItems.push_back(item->Init(*garden, goal));
    }
}

void GardenHeader::OnScoreUpdate()
{
    constexpr int Few = 4;
    int moves = garden->model->level->moves;
    movesText->SetText(fmt::format("{}", std::max(moves, 0)));
    movesText->Color = moves < Few ? colorWarning : colorMoves;
    moveImage->Override = moves < Few ? moveWarning : nullptr;
    if (moves == prevMoves) return;
    prevMoves = moves;
    StopMoves();
    Tweens::PunchScale(movesObject, {0.1f, 0.1f}, 0.5f);
}

void GardenHeader::StopMoves()
{
    Tweens::Kill(movesObject);
    movesObject->SetScale({1, 1});
}

void GardenHeader::CommitScore()
{
    for (GardenGoalItem* item : goalItems) item->CommitScore();
}

IBlinkable* GardenHeader::GetProduceTarget(GardenProduceType produce) const
{
    auto found = std::ranges::find_if(goalItems, [&](const GardenGoalItem* item) { return item->Goal()->produce == produce; });
    return found == goalItems.end() ? nullptr : *found;
}

void GardenHeader::ClearGoals()
{
    for (GardenGoalItem* item : goalItems) item->Destroy();
    goalItems.clear();
}

void GardenHeader::Destroy()
{
    ClearGoals();
    StopMoves();
    if (!garden) return;
    if (garden->model)
    {
        garden->model->OnLevelUpdate.RemoveAll(this);
        garden->model->OnCommitScore.RemoveAll(this);
        if (garden->model->level) garden->model->level->OnScoreUpdate.RemoveAll(this);
    }
    garden = nullptr;
}

}
