#pragma once

#include "engine/core/Node.h"

namespace Engine
{
class Animator;
class Image;
struct Sprite;
}

namespace ThornwakeIsland
{
namespace Data
{
class Person;
}

// An enemy who waits at a place on the map: steps forward when there is a fight, and goes back to the pool
// afterwards. From the pool "views", which also has a "GardenAnimation", for gardens: that one grows.
class EnemyAnimation : public Engine::Component
{
public:
    Engine::Image* image = nullptr;
    Engine::Animator* animator = nullptr; // with the switch "Fight"; when the enemy has left, its clip calls OnFightEnd

    void SetEnemy(const Data::Person* enemy); // null: it leaves
    void SetGarden(bool isThere);
    void OnFightEnd();

    void OnEnable() override;

private:
    void Show(bool isThere, Engine::Sprite* picture);
    Engine::Routine Appear(bool isThere);

    bool fight = false;
    Engine::RoutineHandle appearing;
};

}
