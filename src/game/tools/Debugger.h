#pragma once

#include "engine/core/Node.h"

#include <deque>
#include <string>

namespace Engine
{
class Label;
}

namespace ThornwakeIsland
{

// For developers: the last lines of the log, over the game.
class Debugger : public Engine::Component
{
public:
    // Set by the scene.
    Engine::Node* go = nullptr; // the panel
    Engine::Label* text = nullptr;

    bool IsVisible() const { return go->IsActive(); }
    void SetVisible(bool visible);
    void Toggle() { SetVisible(!IsVisible()); }

    void OnCreate() override;

private:
    void Add(const std::string& line);
    void Write();

    std::deque<std::string> lines;
};

}
