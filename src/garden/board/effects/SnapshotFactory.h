#pragma once

#include "engine/core/Node.h"

#include <memory>

namespace Engine
{
class Camera;
class RenderTexture;
}

namespace ThornwakeIsland::Gardens
{

// Takes pictures of what is on the screen. Give each back by Release: its memory then serves the next one of that size.
class SnapshotFactory : public Engine::Component
{
public:
    SnapshotFactory();
    ~SnapshotFactory() override;

    // Of a node and all below it, in so many pixels for each of its units.
    std::unique_ptr<Engine::RenderTexture> Snapshot(Engine::Node& target, float scale);
    void Release(std::unique_ptr<Engine::RenderTexture> picture);

private:
    Engine::Camera& cameraRender;
    std::unique_ptr<Engine::RenderTexture> spare;
};

}
