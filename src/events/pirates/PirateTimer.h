#pragma once

#include "engine/core/Node.h"

namespace Engine
{
class Button;
class Label;
}

namespace ThornwakeIsland
{

struct PirateState;

// What the map shows at the pirates' landing stage: the ship while she is there, a card while she isn't, and
// below it how long that lasts. As long as the player doesn't know of them, it says what has to be found first.
class PirateTimer : public Engine::Component
{
public:
    // Set by the scene.
    Engine::Node *ship = nullptr, *time = nullptr;
    Engine::Button* card = nullptr;
    Engine::Label *textDescription = nullptr, *textTime = nullptr;
    Engine::Node* bar = nullptr; // as wide as the share that is left
    Engine::Label* condition = nullptr;

    void OnCreate() override;

private:
    void OnStateChange(const PirateState& state);
    void ShowTime(const PirateState& state);
    void ShowCondition();
    void TakePlace();
};

}
