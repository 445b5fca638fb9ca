#pragma once

#include "engine/core/Node.h"

namespace ThornwakeIsland
{

// Looks at the calendar once a minute, and whenever something begins or ends, so that the seasons come and go while the game is
// played.
class LiveEventManager : public Engine::Component
{
public:
    void Load();
    void Unload();

    void OnCreate() override;
    void OnPause(bool isPaused) override;

private:
    Engine::Routine Watch();
    Engine::Routine Ask();
    void Update();
    static float UntilNextDate();

    Engine::RoutineHandle watching, asking;
};

}
