#pragma once

#include "engine/core/Node.h"

namespace Engine
{
class Camera;
class Label;
}

namespace ThornwakeIsland
{

// Chooses how much of the world a screen shows: at least 280 x 480 design pixels, and each of them as a whole number of
// the device's pixels unless that would waste much of the screen.
class PixelArtCamera : public Engine::Component
{
public:
    // A new camera below that node.
    static Engine::Camera& AddTo(Engine::Node& parent, const char* name = "camera");

    float minDesignHeight = 480, minDesignWidth = 280;
    Engine::Camera* camera = nullptr;
    Engine::Node* view = nullptr;          // takes the size that results; may be null
    Engine::Label* debug = nullptr;        // shows the numbers of the last computation; may be null
    int cachedWidth = 0, cachedHeight = 0; // the screen of the last computation

    void UpdateCamera(); // does nothing while the screen stays the same
    void ChangeCamera(float width, float height);
    Engine::Vec2 CalculateSize(float width, float height, float minDesignWidth, float minDesignHeight);

    void OnCreate() override { UpdateCamera(); }
    void OnFrame() override { UpdateCamera(); }
};

}
