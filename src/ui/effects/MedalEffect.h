#pragma once

#include "engine/core/Node.h"

namespace Engine
{
class CanvasGroup;
class Graphic;
class Image;
class Mask;
}

namespace ThornwakeIsland
{

// A medal that appears with a gleam running over it, each time it is shown.
class MedalEffect : public Engine::Component
{
public:
    Engine::Image* medal = nullptr;
    Engine::Mask* mask = nullptr;     // keeps the gleam on the medal
    Engine::Graphic* shine = nullptr; // its place counts from the medal's left edge
    Engine::CanvasGroup* canvasGroup = nullptr;
    float duration = 0.5f, delay = 0; // seconds

    void OnEnable() override;

private:
    Engine::Routine AnimateMedal();
    void ShowShine(bool visible);
};

}
