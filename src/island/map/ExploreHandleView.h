#pragma once

#include "rules/fight/Enemy.h"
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

class ItemAmountStatView;
class ItemModifierStatView;
class LocationPartsView;
struct PlaceWords;

// The handle of the map: the chosen place, what there is still to be found, and what that costs.
// Where an enemy or a garden waits, it shows that instead.
class ExploreHandleView : public WorkHandleView
{
public:
    // Set by the scene.
    Engine::Label* nameText = nullptr;
    Engine::RawImage* thumbImage = nullptr;  // the map around the place
    Engine::Image* storyImage = nullptr;     // or the enemy or garden that waits there
    Engine::Node* enemyStats = nullptr;      // where the opponent's bars stand
    Engine::Node* priceRow = nullptr;        // where the prices stand when there are several
    Engine::Node* gardenText = nullptr;      // in place of all that, where a garden waits
    LocationPartsView* partsView = nullptr;  // in place of the amount, once there are parts to be found
    Engine::Node* animationTarget = nullptr; // where icons land

    ExploreHandleView() : WorkHandleView(Data::SkillType::Explore) {}

    void ForceTimerTickReset(); // the clock ticks anew: work has ended

    // For visitors of the map that show something of their own here.
    void WriteName();
    void ShowPicture(Engine::Sprite* picture); // null: the map
    const std::optional<Enemy>& Opponent() const { return enemy; }

    Engine::Node* AnimationTarget() const override { return animationTarget; }
    void Init() override;
    void Refresh() override;

protected:
    bool CanRush() const override;

private:
    void ShowWork(const Data::Explore& site, const PlaceWords& words);
    void ShowCost(const Data::Explore& site);
    void ShowEnemy();

    StatView* title = nullptr;                    // "costs"
    ItemAmountStatView* itemAmountView = nullptr; // one price, beside the title
    std::optional<Stats> prices;                  // several, in place of both
    ItemModifierStatView* stockView = nullptr;    // what a place that is never done asks for
    std::optional<Enemy> enemy;                   // of the first story that waits there
};

}
