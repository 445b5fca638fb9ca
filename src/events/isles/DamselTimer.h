#pragma once

#include "engine/core/Node.h"
#include "rules/isles/DamselVisit.h"

namespace Engine
{
class Image;
class Label;
}

namespace ThornwakeIsland
{

// Above the damsel's isle: how long it is open, or when it will be, or where to go first.
class DamselTimer : public Engine::Component
{
public:
    Engine::Node* track = nullptr; // all of it
    Engine::Label *textDescription = nullptr, *textTime = nullptr;
    Engine::Label* textCondition = nullptr; // in place of both
    Engine::Node* bar = nullptr;
    Engine::Image* fullBar = nullptr; // its right anchor tells what is left

    void OnCreate() override;

private:
    void OnStateChange(Logic::DamselStateType state);
    void ShowCondition(Logic::DamselStateType state);
    void Count(int caption, Engine::TimeSpan left, Engine::TimeSpan whole);
};

}
