#pragma once

#include "engine/core/Scenes.h"

#include <optional>

namespace Engine
{
class Camera;
}

namespace ThornwakeIsland
{

// A plain bar for a scene that loads. Its camera is on only meanwhile.
class Progress : public Engine::Component
{
public:
    static inline Engine::Ref<Progress> instance;

    // Set by the scene.
    Engine::Node* target = nullptr; // as wide as when all is loaded
    Engine::Camera* camera = nullptr;

    void Animate(const Engine::SceneLoad& load);

    void OnCreate() override;
    void OnFrame() override;

private:
    std::optional<Engine::SceneLoad> operation;
    Engine::Vec2 full;
};

}
