#pragma once

#include "engine/core/Node.h"

namespace Engine
{
class Animator;
class Image;
}

namespace ThornwakeIsland
{
namespace Data
{
class Person;
}

// Somebody who waits at a place on the map for a fight: steps forward when there is one, and goes back to its pool
// afterwards. From the pool "views".
class EnemyAnimation : public Engine::Component
{
public:
    Engine::Image* image = nullptr;
    Engine::Animator* animator = nullptr; // with the switch "Fight"; the end of its leaving calls OnFightEnd

    void SetEnemy(const Data::Person* enemy); // null: it leaves
    void OnFightEnd();

    void OnEnable() override;

private:
    Engine::Routine Appear(bool isThere);

    bool fight = false;
    Engine::RoutineHandle appearing;
};

}
