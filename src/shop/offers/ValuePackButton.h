#pragma once

#include "engine/core/Node.h"
#include "engine/core/tweens/Sequence.h"

#include <vector>

namespace Engine
{
class Image;
struct Sprite;
}

namespace ThornwakeIsland
{

class CounterView;

// Shows the signs of what is on offer, one after the other, and opens the offers. As long as there is something new among them it
// rings, and swells, in turn.
class ValuePackButton : public Engine::Component
{
public:
    static inline Engine::Ref<ValuePackButton> instance;

    // Set by the scene.
    Engine::Image* sign = nullptr;
    CounterView* counterView = nullptr;

    void UpdateContent(std::vector<Engine::Sprite*> signs, int counter); // the first call shows the button
    void OnClick();

    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override;

private:
    void Ring(bool on);
    Engine::Routine TakeTurns();

    Engine::Sequence effectAnim;
    Engine::RoutineHandle turns;
    std::vector<Engine::Sprite*> signs;
};

}
