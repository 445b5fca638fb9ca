#pragma once

#include "engine/core/Node.h"
#include "engine/input/Keys.h"

namespace ThornwakeIsland
{

// What developers need beside the game. F1 shows and hides it.
class DeveloperTools : public Engine::Component
{
public:
    // Players have none, unless they start the game with --tools. Scripts and tests do.
    static inline bool AreOffered = true;

    Engine::Node* panel = nullptr; // set by the scene

    void OnCreate() override { panel->SetActive(false); }
    void OnFrame() override
    {
        if (Engine::Keys::WentDown(Engine::Key::Tools)) panel->SetActive(!panel->IsActive());
    }
};

}
