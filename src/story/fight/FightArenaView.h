#pragma once

#include "ui/views/BasicView.h"

#include <memory>
#include <vector>

namespace Engine
{
class Button;
class ScrollView;
}

namespace ThornwakeIsland::Data
{
class Person;
}

namespace ThornwakeIsland
{

class Enemy;
class EnemyItemView;
class FightStatusView;
class PersonItemView;
struct FightState;

// Both sides of a fight, with the wheel between them. It shows what it is told; who hits whom is settled already.
class FightArenaView : public BasicView
{
public:
    // Set by the scene.
    Engine::Node *enemyContainer = nullptr, *peopleContainer = nullptr;
    Engine::ScrollView* PeopleScroll = nullptr;
    FightStatusView* fightStatusView = nullptr;
    Engine::Button* others = nullptr; // leads to those of a large party who are out of sight

    void AddEnemy(std::shared_ptr<Enemy> value);
    void AddPeople(const std::vector<Data::Person*>& party);
    void TriggerIntro();

    void UpdateStats(const FightState& state, float enemyRoll);
    void AnimateRoll(float roll, float seconds);
    void AnimateEnemyDamage();  // everybody hits the enemy
    void AnimatePeopleDamage(); // the enemy hits everybody
    void HealPerson(const Data::Person* person);
    void CancelHealSparks(PersonItemView& card);
    void CancelAllSparks();
    void AnimateRunAway();

    void Refresh() override { Refresh(false); }
    void Refresh(bool forceSnap);
    void Clear() override;
    void OnCreate() override;
    void OnFrame() override;
    void OnResize() override;

private:
    void ShowOthers();
    float OutOfSight() const;
    void ScrollBeforeHeal(const PersonItemView& card);

    EnemyItemView* enemy = nullptr;
    std::vector<PersonItemView*> people; // in the party's order
};

}
