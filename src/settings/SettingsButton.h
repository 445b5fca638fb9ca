#pragma once

#include "engine/core/Node.h"

namespace ThornwakeIsland
{

class CounterView;

// The button to the settings. It knows what waits behind it: achievements whose reward the player
// hasn't taken, and friends whose islands they could see.
class SettingsButton : public Engine::Component
{
public:
    static inline Engine::Ref<SettingsButton> instance;

    // Set by the scene.
    CounterView* settingsCounter = nullptr; // on this button: all of it

    void OnClick();

    static void UpdateAchievementCounter(); // at once

    void OnCreate() override { instance = this; }
    void OnEnable() override;

private:
    Engine::Routine Count();
    void TellOfGems(int waiting);

    Engine::RoutineHandle counting;
    int quiet = 0; // seconds in which there was nothing else to look at
};

}
