#pragma once

#include "engine/core/Event.h"
#include "engine/core/Node.h"

namespace Engine
{
class Camera;
class Canvas;
class Image;
}

namespace ThornwakeIsland
{

// The canvas that all dialogs stand on, with the shade behind them. It chooses which camera sees them: a dialog over the map
// or the camp is seen by the dialog camera, so that the game's own may rest.
class DialogCanvas : public Engine::Component
{
public:
    Engine::Event<> OnShadeClick;

    // Set by the scene.
    Engine::Camera* dialogCamera = nullptr;
    Engine::Node* mainContainer = nullptr; // holds the dialogs; smaller on phones with a notch
    Engine::Image* shade = nullptr;
    Engine::Node* clickPreventer = nullptr; // swallows all touches while it is there
    float shadeOpacity = 0.45f;

    // Who sees the dialogs from now on, and whether the game's camera rests meanwhile.
    void SetDialogCamera(bool enable, bool disableUICamera);
    void UpdateVisibility(); // the same again, after the game took another camera

    void ShadeShow(float delay = 0);
    void ShadeHide();
    void OnShadeClicked() { OnShadeClick.Raise(); }

    // Counts the dialogs behind which nothing may be touched.
    void PreventClicks(bool on);

    void OnCreate() override;

private:
    Engine::Canvas* canvas = nullptr;
    bool isEnabled = false, disablesMainCamera = false; // as it was last told
    int preventers = 0;
};

}
