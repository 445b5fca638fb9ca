#pragma once

#include "garden/board/pool/Poolable.h"

#include <functional>

namespace Engine
{
class LayoutElement;
}

namespace ThornwakeIsland::Gardens
{

class GameGarden;

// The card that was won, on a note. It lands there when the note has come.
class GardenPopupReward : public Poolable
{
public:
    static constexpr float Landed = 1.2f, Lands = 0.4f; // seconds: so long after the note has opened; so long it takes

    Engine::LayoutElement* layoutElement = nullptr;

    void Init(GameGarden& controller, Engine::Node* card); // may be null
    void Animate(std::function<void()> whenGone);          // it flies away
    void Destroy() override;

private:
    Engine::Routine Fly(std::function<void()> whenGone);

    Engine::Node* go = nullptr;
    GameGarden* garden = nullptr;
};

}
