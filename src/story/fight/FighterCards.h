#pragma once

#include "ui/views/ContainerView.h"

#include <memory>

namespace Engine
{
class ClipPlayer;
class Particles;
}

namespace ThornwakeIsland::Data
{
class Energy;
class Person;
}

namespace ThornwakeIsland
{

class CharacterView;
class EnergyView;
class Enemy;

// Somebody in a fight: the figure, and how much is left of their energy. A blow is seen in two steps: the bar begins to fall,
// and the figure flashes if it still stands. Fighters who have nothing left hit nobody, and fall when the bar has arrived.
class FighterCard : public ContainerView<Data::Person>
{
public:
    // Set by the template.
    Engine::Node* characterContainer = nullptr;
    EnergyView* energyView = nullptr;
    Engine::ClipPlayer* _animation = nullptr;

    void TakeDamage();
    void DealDamage();
    void TriggerIntro();

    using BasicView::Refresh;
    void Refresh() override { Refresh(false); }
    virtual void Refresh(bool forceSnap);
    void Init() override;
    void Clear() override;

protected:
    FighterCard(const char* intro, const char* death, bool looksRight) : intro(intro), death(death), looksRight(looksRight) {}

    virtual Data::Energy* Energy() const = 0;

private:
    void EnergyViewSnapped();

    const char *intro, *death; // clips
    const bool looksRight;
    CharacterView* characterView = nullptr;
    bool isDown = false;
};

class EnemyItemView : public FighterCard
{
public:
    EnemyItemView() : FighterCard("enemyIntro", "enemyDead", false) {}

    void SetEnemy(std::shared_ptr<Enemy> value);
    void Clear() override;

private:
    Data::Energy* Energy() const override;

    std::shared_ptr<Enemy> enemy; // may be shown longer than it fights
};

class PersonItemView : public FighterCard
{
public:
    PersonItemView() : FighterCard("personIntro", "personDead", true) {}

    // Set by the template.
    Engine::Node* deadImage = nullptr;
    Engine::Particles* HealParticleSystem = nullptr;

    using FighterCard::Refresh;
    void Refresh(bool forceSnap) override;
    void Heal();
    void CancelAnimation(); // of a potion
    void RunAway();
    void Clear() override;

private:
    Data::Energy* Energy() const override;
};

}
