#pragma once
#include "engine/core/Event.h"
#include "engine/core/Node.h"
#include "engine/input/Button.h"
#include "engine/input/Handlers.h"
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
}
