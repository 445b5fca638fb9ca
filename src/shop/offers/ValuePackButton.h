#pragma once

#include "engine/core/Node.h"
#include "engine/core/tweens/Sequence.h"

namespace ThornwakeIsland
{

class CounterView;

// The bell on the post office's counter: it opens the offers, and rings as long as there is something new among them.
class ValuePackButton : public Engine::Component
{
public:
    static inline Engine::Ref<ValuePackButton> instance;

    // Set by the scene.
    Engine::Node* bell = nullptr;
    CounterView* counterView = nullptr;

    void UpdateContent(int counter); // it is there from the first time on
    void OnClick();

    void OnCreate() override;
    void OnDisable() override;

private:
    void Ring(bool on);

    Engine::Sequence effectAnim;
};

}
