#pragma once

#include "engine/core/Node.h"

namespace ThornwakeIsland
{

class DialogCanvas;

enum class DialogState
{
    OPEN,
    OPENING,
    CLOSED,
    CLOSING
};

// Base of all windows: a panel that grows out of a thin strip above the shade, and shrinks away again. The back key, its
// back button and a tap on the shade close it. Its node is hidden while it is closed, and so are all routines on it.
class DialogView : public Engine::Component
{
public:
    // Set by the scene.
    DialogCanvas* dialogCanvas = nullptr;
    bool useShade = true;
    bool useDialogCamera = false; // seen by the dialog camera while it is open …
    bool disableUICamera = false; // … which then is the only one
    bool hideOnClose = false;     // the dialog camera goes when it begins to close, not at the end
    bool preventBack = false;     // the back key doesn't reach it
    bool preventClicks = false;   // nothing behind it can be touched, even before the shade is there

    virtual void Show();
    virtual void Hide();
    bool IsVisible() const { return state != DialogState::CLOSED; }

    virtual void OnBackButtonClick();
    virtual void OnShadeClick();
    virtual void PlayButtonClickSound();

    // Lets go of what belongs to the game that ends.
    virtual void Unload() {}

    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override;

protected:
    static constexpr float ClosedHeight = 62, OpenHeight = 430, Seconds = 0.5f;

    // The steps of opening and closing. Who overrides one calls the base's, too.
    virtual void OnShowStart();
    virtual void OnShowEnd();
    virtual void OnHideStart();
    virtual void OnHideEnd();

    // Somebody goes back, and this is the view to close: it is ours or another one's.
    virtual void OnNavigation(Engine::Node* view);

    // For what is asked over the map or the buildings: the dialog camera sees it while one of them is open.
    void ShowAboveDials();

    // Opens it to that height.
    void Grow(float height, float delay = 0);

    DialogState state = DialogState::CLOSED;
};

}
