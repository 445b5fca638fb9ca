#pragma once

#include "ui/views/BasicView.h"

namespace Engine
{
class Button;
}

namespace ThornwakeIsland
{

// Base of the small windows about one thing. The back key, its close button and a tap beside it close it. From the pool "views";
// PopupManagerView opens them and takes them back.
class PopupView : public BasicView
{
public:
    Engine::Button* closeButton = nullptr;

    void Init() override;

    void OnCreate() override;

protected:
    virtual void OnClose();
    virtual void Remove();

private:
    void OnNavigation(Engine::Node* view);
};

}
