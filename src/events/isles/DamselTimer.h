#pragma once

#include "events/TimeSign.h"
#include "rules/isles/DamselVisit.h"

namespace ThornwakeIsland
{

// Above the damsel's isle: how long it is open, or when it will be, or where to go first.
class DamselTimer : public TimeSign
{
public:
    void OnCreate() override;

private:
    void OnStateChange(Logic::DamselStateType state);
    void ShowWhereToGo(Logic::DamselStateType state);
    void Count(int caption, Engine::TimeSpan left, Engine::TimeSpan whole);
};

}
