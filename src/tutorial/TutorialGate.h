#pragma once

#include "engine/core/Node.h"

#include <string>

namespace Engine
{
class CanvasGroup;
}

namespace ThornwakeIsland
{

// Hides a button as long as the tutorial keeps closed what it leads to.
class TutorialGate : public Engine::Component
{
public:
    // Set by the scene.
    std::string id; // what CanOpen is asked about
    Engine::CanvasGroup* canvasGroup = nullptr;

    void OnStart() override;

private:
    void Refresh();
};

}
