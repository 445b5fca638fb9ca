#pragma once

#include "engine/core/Node.h"
#include "engine/core/Scenes.h"
#include "engine/sound/Sound.h"

#include <optional>
#include <string>

namespace Engine
{
class Camera;
class Image;
class Label;
}

namespace ThornwakeIsland
{

// The first thing that a player sees: a splash, then the loading screen, behind which the island is built. It also sets up
// what the whole program shares: the store, the saves and the language. The game takes it away when it is ready.
class Loader : public Engine::Component
{
public:
    static inline Engine::Ref<Loader> instance;

    // Whether a first start begins with the intro. The program sets it; tests and scripts come to the point.
    static inline bool useIntro = false;

    // Set by the scene.
    Engine::Camera* loadingCamera = nullptr;
    std::string scene;                               // the game's
    std::string levelName;                           // the folder of its saves
    Engine::Node* loadingView = nullptr;             // the bar and the tips
    Engine::Node* canvasBack = nullptr;              // the picture behind them
    Engine::Node* canvasSplash = nullptr;            // above both
    Engine::Image* splashImage = nullptr;            // goes first
    Engine::Image* splashContainer = nullptr;        // then this
    Engine::Node* loadingBarRectTransform = nullptr; // grows to the right
    Engine::Label* tipsText = nullptr;

    Engine::SoundHandle drumsAudioSource; // announces the game, and goes on when the loader has gone

    // A line at the foot of the loading screen. Like the other two, it does nothing when that has gone.
    static void SetText(const std::string& text);
    static void Show();
    static void Hide();

    // The store, the saves, the language and the services outside are there. Until then no scene may load the game.
    bool IsInitialized() const { return isInitialized; }

    Engine::Routine ContinueLoading(); // behind the bar. The intro calls it when it is over

    void OnCreate() override;
    void OnStart() override;
    void OnFrame() override;

private:
    void Prepare();
    void ReadPreferences();
    void Begin();
    Engine::Routine WaitForTheOther();
    Engine::Routine StartServices();
    Engine::Routine StartAfter();
    Engine::Routine FadeSplash();

    std::optional<Engine::SceneLoad> loading; // the game's scene
    int delay = 0;                            // frames for which it has been ready
    Engine::RoutineHandle waiting;            // until the other game is closed
    bool isInitialized = false;
};

}
