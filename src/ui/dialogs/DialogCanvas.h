#pragma once

#include "engine/core/Node.h"
#include "ui/widgets/FirstSight.h"

#include <vector>

namespace Engine
{
class Camera;
class Canvas;
class Image;
}

namespace ThornwakeIsland
{

// The canvas that all dialogs stand on, with the shade behind the newest of them. It chooses which camera sees them: a dialog over the map
// or the camp is seen by the dialog camera, so that the game's own may rest.
class DialogCanvas : public Engine::Component
{
public:
    // Set by the scene.
    Engine::Camera* dialogCamera = nullptr;
    Engine::Node* mainContainer = nullptr; // holds the dialogs; smaller on phones with a notch
    Engine::Image* shade = nullptr;
    Engine::Node* clickPreventer = nullptr; // swallows all touches while it is there
    float shadeOpacity = 0.45f;

    // Whether the dialog camera sees the dialogs from now on, instead of the game's; and whether the game's camera rests meanwhile.
    void SetDialogCamera(bool enable, bool disableUICamera);
    void UpdateVisibility();     // the same again, after the game's camera has changed or moved
    Engine::Camera* Eye() const; // that sees the dialogs now

    // The shade lies behind the window that asked for it last, so that nothing else can be touched, and a tap on it is that
    // window's. A window that slides in after a delay covers the screen itself: until then the shade stays behind the one before.
    void ShadeShow(Engine::Node* window, float delay = 0);
    void ShadeHide(Engine::Node* window);
    void OnShadeClicked();
    bool IsShadeSeen() const; // before that players don't know that a window comes

    void Cover(Engine::Node& node) const; // makes it as large as the screen, also beside a notch

    // Counts the dialogs behind which nothing may be touched.
    void PreventClicks(bool on);

    void OnCreate() override;

private:
    void PlaceShade();

    std::vector<Engine::Ref<Engine::Node>> shaded; // the newest last
    Engine::Canvas* canvas = nullptr;
    bool isEnabled = false, disablesMainCamera = false; // as SetDialogCamera was last told
    int preventers = 0;
    FirstSight newest; // of the shaded windows
};

}
