#pragma once

#include "engine/draw/Visual.h"

namespace Engine
{

class Camera;

enum class SortLayer : uint8_t
{
    Behind,
    Normal,
    Selected,
    Dialogs,
    Top
};

// Everything below it is drawn with it: switched off, it hides them while their routines go on. Canvases stand in the
// world and may be nested; one that is left at Normal and 0 keeps the layer and order of the canvas around it.
class Canvas : public Visual
{
public:
    Canvas() : Visual(VisualKind::Canvas) {}

    Camera* View = nullptr; // the camera that looks at it; null: the camera of the canvas around it, or the main one
    SortLayer Layer = SortLayer::Normal;
    int Order = 0;
};

// Fades and locks everything below it.
class CanvasGroup : public Visual
{
public:
    CanvasGroup() : Visual(VisualKind::CanvasGroup) {}

    float Alpha = 1;
    bool Interactable = true; // off: controls below it look and act disabled
    bool CatchesInput = true; // off: touches go through
};

}
