#pragma once

#include "engine/core/Node.h"

namespace Engine
{
class Image;
class Label;
}

namespace ThornwakeIsland
{

// Stands in front of the island while its scene is replaced by a fresh one, which starts from the save files. It goes when the
// game is ready. When that can't be, it stays and says why.
class Reload : public Engine::Component
{
public:
    static constexpr const char* TARGET_SCENE = "FirstMap";
    static constexpr const char* RELOAD_SCENE = "Reload";

    static Reload* GetInstance(); // null unless its scene is loaded

    // Set by the scene.
    Engine::Image* splashContainer = nullptr; // comes first, and goes last
    Engine::Image* splashImage = nullptr;
    Engine::Label* words = nullptr; // of a failure

    void UnloadAndReload() { Run(Replace()); }

    void OnFrame() override;

private:
    Engine::Routine Replace();
    Engine::Routine Fade(Engine::Image* picture, float alpha, float seconds);
};

}
