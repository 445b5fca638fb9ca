#pragma once

#include "engine/core/tweens/Sequence.h"
#include "engine/draw/driver/Material.h"
#include "ui/views/BasicView.h"

#include <memory>
#include <vector>

namespace Engine
{
class Image;
class Label;
struct Sprite;
}

namespace ThornwakeIsland
{

// The wheel of a fight. Part of its ring belongs to the enemy, as large as the enemy's chance to
// hit; the rest is the party's. The needle turns and stops at the side that wins the exchange.
class FightStatusView : public BasicView
{
public:
    // Set by the scene.
    Engine::Node* container = nullptr; // of the ring
    int numStatuses = 12;
    Engine::Sprite *friendlyActiveSprite = nullptr, *friendlyInactiveSprite = nullptr, *enemyActiveSprite = nullptr,
                   *enemyInactiveSprite = nullptr;
    Engine::Label *peopleStatsText = nullptr, *enemyStatsText = nullptr;
    Engine::Node* sword = nullptr;
    float radius = 15;
    bool flip = false; // everything runs the other way round: the enemy's part begins at the left

    void SetEnemySkill(float value);
    void SetPeopleSkill(float value);
    void SetRoll(float enemyChance);

    // Turns the needle to that number, 0 to 1, after so many whole turns.
    void AnimateRoll(float targetRoll, int numOfRotations, float duration);

    void Create(); // makes the ring as large as numStatuses

    void OnCreate() override;
    void Refresh() override;

    std::vector<Engine::Image*> statuses; // clockwise from the top; the enemy's come first

private:
    int IndexAt(float turns) const; // of the status that the needle points at

    float roll = 0.27f;
    float targetPosition = 0; // of the needle, in turns
    float currentRoll = 0;    // where the latest spin ends
    Engine::Sequence spin;
    std::unique_ptr<Engine::Material> swordMaterial;
};

}
