#pragma once

#include "engine/input/Toggle.h"
#include "ui/views/BasicView.h"

namespace Engine
{
class Image;
class LayoutElement;
}

namespace ThornwakeIsland
{

// One tab of a row of tabs: another picture when it is the chosen one, and no wider than nothing while it is shrunk.
class BasicTabView : public BasicView
{
public:
    // Set by the scene.
    Engine::Image *activeImage = nullptr, *passiveImage = nullptr;
    Engine::LayoutElement* layoutElement = nullptr; // its share of the row
    Engine::Toggle* toggle = nullptr;

    Engine::Toggle* Toggle() const { return toggle; }
    virtual void Show() { ShowImage(true); }
    virtual void Hide() { ShowImage(false); }
    virtual void Shrink() { Resize(0); }
    virtual void Expand() { Resize(1); }

    void SetOpen(bool open) // whether it is the chosen one
    {
        open ? Show() : Hide();
        open ? Expand() : Shrink();
    }

private:
    void ShowImage(bool active);
    void Resize(float share);
};

}
