#pragma once

#include "rules/fight/Enemy.h"
#include "rules/hunt/HuntData.h"
#include "ui/dials/WorkHandleView.h"

namespace Engine
{
class Label;
class RawImage;
struct Sprite;
}

namespace ThornwakeIsland
{
namespace Data
{
class Explore;
}

class HuntScoreView;
class ItemAmountStatView;
class ItemModifierStatView;
class LocationPartsView;
class TimeStatView;

// The handle of the map: the chosen place, what there is still to be found, and what that costs. Where somebody waits for a
// fight, it shows them instead, and so it does with a garden.
class ExploreHandleView : public WorkHandleView
{
public:
    // Set by the scene.
    Engine::Label* nameText = nullptr;
    Engine::RawImage* thumbImage = nullptr;  // the map around the place
    Engine::Image* storyImage = nullptr;     // or who waits there
    Engine::Node* enemyStats = nullptr;      // where the opponent's bars stand
    Engine::Node* huntStats = nullptr;       // and how long they are at home, or away
    LocationPartsView* partsView = nullptr;  // in place of the amount, once there are parts to be found
    Engine::Node* animationTarget = nullptr; // where icons land
    HuntScoreView* huntScoreView = nullptr;  // beside it, the fights of a hunt

    ExploreHandleView() : WorkHandleView(Data::SkillType::Explore) {}

    void ForceTimerTickReset(); // the clock ticks anew: work has ended

    Engine::Node* AnimationTarget() const override { return animationTarget; }
    void Init() override;
    void Refresh() override;

protected:
    bool CanRush() const override;

private:
    void WriteName(const Data::Explore& site);
    void ShowWork(const Data::Explore& site);
    void ShowEnemy();
    void ShowWaiting(const Logic::HuntState& state); // for the next hunt
    void ShowHuntTime(const Logic::HuntState& state);
    void OnHunt(const Logic::HuntState& state);
    void ChangeIcon(Engine::Sprite* picture); // null: the map

    StatView* title = nullptr; // "costs"
    ItemAmountStatView* itemAmountView = nullptr;
    ItemModifierStatView* stockView = nullptr; // what a place that is never done asks for
    std::optional<Stats> hunt;
    TimeStatView* huntTime = nullptr; // the only one of those
    Logic::HuntStateType huntType{};  // as it is shown
    std::optional<Enemy> enemy;       // of the first story that waits there
};

}
