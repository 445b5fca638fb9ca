#pragma once

#include "engine/core/Node.h"

namespace Engine
{
class Label;
}

namespace ThornwakeIsland
{

// For developers: which saves there are, the newest first.
class SaveGameManager : public Engine::Component
{
public:
    Engine::Label* list = nullptr; // set by the scene, on a panel of its own

    void Toggle();
    void Save(); // the game as it is now

    void OnCreate() override;

private:
    void Refresh();
};

}
