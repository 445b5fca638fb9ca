#pragma once

#include "engine/core/Node.h"
#include "engine/draw/driver/Material.h"

namespace Engine
{
class Camera;
class Image;
}

namespace ThornwakeIsland
{

// Lets an image lean back, and stay behind a little when the camera in front of it moves sideways.
class SetMatrix : public Engine::Component
{
public:
    Engine::Camera* cameraFront = nullptr;
    Engine::Node* canvas = nullptr; // as wide and high as what is seen
    Engine::Image* image = nullptr;
    bool perspective = true; // off: it stands upright

    void OnFrame() override;

private:
    std::unique_ptr<Engine::Material> material = Engine::Material::Make("tilt");
};

}
