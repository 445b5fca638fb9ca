#pragma once

#include "engine/core/Node.h"
#include "engine/core/tweens/Sequence.h"

#include <string>
#include <vector>

namespace ThornwakeIsland
{

class CounterView;

// Shows in turn what is on offer, by its signs, and opens the offers. It rings as long as there is something new among them.
class ValuePackButton : public Engine::Component
{
public:
    static inline Engine::Ref<ValuePackButton> instance;

    // Set by the scene.
    Engine::Node* bell = nullptr;
    CounterView* counterView = nullptr;

    void UpdateContent(std::vector<std::string> offers, int counter); // it is there from the first time on
    void OnClick();

    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override;

private:
    void Ring(bool on);
    Engine::Routine ShowSigns();

    Engine::Sequence effectAnim;
    Engine::RoutineHandle show;
    std::vector<std::string> signs;
};

}
