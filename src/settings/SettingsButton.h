#pragma once

#include "engine/core/Node.h"

namespace Engine
{
class CanvasGroup;
}

namespace ThornwakeIsland
{

class CounterView;

// The button to the settings, hidden until the tutorial is that far. It knows what waits behind it: achievements whose reward
// nobody has taken, and friends whose islands could be seen.
class SettingsButton : public Engine::Component
{
public:
    static inline Engine::Ref<SettingsButton> instance;

    // Set by the scene.
    Engine::CanvasGroup* canvasGroup = nullptr;
    CounterView* settingsCounter = nullptr; // on this button: all of it

    void OnClick();
    void OnTutorialUpdate();

    static void UpdateAchievementCounter(); // at once

    void OnCreate() override { instance = this; }
    void OnEnable() override;
    void OnStart() override;

private:
    Engine::Routine Count();

    Engine::RoutineHandle counting;
};

}
