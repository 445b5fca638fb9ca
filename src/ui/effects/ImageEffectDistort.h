#pragma once

#include "engine/core/Node.h"
#include "engine/draw/driver/Material.h"

namespace Engine
{
class Camera;
}

namespace ThornwakeIsland
{

// A ripple that runs once over all that the camera beside it sees, as if a stone had fallen into the screen.
class ImageEffectDistort : public Engine::Component
{
public:
    bool IsEnabled = true; // false: StartIt does nothing

    void StartIt();                                                                 // from the middle of the screen
    void StartIt(Engine::Vec2 centre, float duration = 0.8f, float radius = 0.25f); // device pixels, seconds, heights of the screen

    void OnCreate() override;

private:
    void OnComplete();

    Engine::Camera* camera = nullptr;
    std::unique_ptr<Engine::Material> material = Engine::Material::Make("ripple");
};

}
