#pragma once
#include "engine/core/Event.h"
#include "engine/core/Node.h"
namespace Engine
{
enum class SortLayer : uint8_t
{
    Behind,
    Normal,
    Selected,
    Dialogs,
    Top
};
struct Sprite
{
    std::string Name;
};
class Canvas : public Component
{
public:
    SortLayer Layer = SortLayer::Normal;
    int Order = 0;
};
class CanvasGroup : public Component
{
public:
    float Alpha = 1;
    bool Interactable = true, CatchesInput = true;
};
class Graphic : public Component
{
public:
    Rgba Color;
    bool CatchesInput = true;
};
class Image : public Graphic
{
public:
    explicit Image(Sprite* picture = nullptr) : Picture(picture) {}
    Sprite* Picture;
};
struct PointerEvent
{
    int Id = 0;
    Vec2 Position, Delta, PressPosition;
    Node* Pressed = nullptr;
};
struct PressHandler
{
    virtual ~PressHandler() = default;
    virtual void OnPointerDown(PointerEvent&) {}
    virtual void OnPointerUp(PointerEvent&) {}
    virtual void OnPointerLost(PointerEvent&) {}
};
struct ClickHandler
{
    virtual ~ClickHandler() = default;
    virtual void OnPointerClick(PointerEvent&) {}
};
struct DragHandler
{
    virtual ~DragHandler() = default;
    virtual void OnBeginDrag(PointerEvent&) {}
    virtual void OnDrag(PointerEvent&) {}
    virtual void OnEndDrag(PointerEvent&) {}
    virtual void OnPointerLost(PointerEvent&) {}
};

class Button : public Component, public ClickHandler
{
public:
    Event<> Clicked;
    bool Interactable = true;
    void OnPointerClick(PointerEvent&) override
    {
        if (Interactable) Clicked.Raise();
    }
};
}
