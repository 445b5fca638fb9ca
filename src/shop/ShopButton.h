#pragma once

#include "engine/core/Node.h"

namespace Engine
{
class CanvasGroup;
}

namespace ThornwakeIsland
{

// Opens the shop at its gems. Hidden until the tutorial is that far.
class ShopButton : public Engine::Component
{
public:
    Engine::CanvasGroup* canvasGroup = nullptr;

    void OnStart() override;
    void UpdateTutorial();
    void OnClick();
};

}
