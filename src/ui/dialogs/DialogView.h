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

// Base of all windows: a panel that grows out of a thin strip above the shade, and shrinks away again; some swell out of a point
// instead. The back key, its back button and a tap on the shade close it. While it is closed its node is hidden, which also ends all
// routines on it.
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
    float swellsFrom = 0;         // the part of its size from which it swells, and to which it shrinks; 0: it unrolls

    virtual void Show();
    void ShowDelayed(float seconds) { Grow(OpenHeight, seconds); } // it stays a thin strip until then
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

    // The steps of opening and closing. An override calls the base's, too.
    virtual void OnShowStart();
    virtual void OnShowEnd();
    virtual void OnHideStart();
    virtual void OnHideEnd();

    // GameNavigation wants this view closed: it may be another one than ours.
    virtual void OnNavigation(Engine::Node* view);

    // For questions over the map or the buildings: while one of those dials is open, the dialog camera sees this window.
    void ShowAboveDials();

    // Opens the window, and lets it grow to that height, or swell at that height.
    void Grow(float height, float delay = 0);

    DialogState state = DialogState::CLOSED;
};

}
