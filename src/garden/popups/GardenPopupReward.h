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

// The card that was won, on a note.
class GardenPopupReward : public Poolable
{
public:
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
