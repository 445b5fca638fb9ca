#pragma once

#include "engine/core/Node.h"
#include "engine/draw/pictures/Texture.h"

#include <memory>

namespace Engine
{
class Camera;
class Material;
class RawImage;
class RenderTexture;
}

namespace ThornwakeIsland
{

// Shows how another node looked a moment ago, through a shader of its own.
class ITempTexture : public Engine::Component
{
public:
    ITempTexture(const char* shader, Engine::Filter filter);
    ~ITempTexture() override;

    // Takes a picture of the node, and the node's place and size.
    void Snapshot(Engine::Node& target);

protected:
    void Remove(); // gives back the picture's memory, and itself to the pool "views"

    std::unique_ptr<Engine::Material> material;
    Engine::RawImage& image;

private:
    Engine::Camera& camera;
    std::unique_ptr<Engine::RenderTexture> texture; // used again for pictures of the same size
};

}
