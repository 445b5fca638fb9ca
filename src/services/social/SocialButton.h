#pragma once

#include "engine/core/Node.h"
#include "ui/widgets/SingleTaps.h"

namespace Engine
{
class Button;
class Label;
}

namespace ThornwakeIsland
{

// Where the player connects with friends, invites them, and leaves the network again. It can't be tapped where there is no network.
class SocialButton : public Engine::Component
{
public:
    // Set by the scene.
    Engine::Button* button = nullptr;
    Engine::Label* label = nullptr;
    Engine::Node* disconnect = nullptr;
    Engine::Label* neighbours = nullptr; // who lives next door, or how to get somebody there

    void OnDisconnectClick();

    void OnCreate() override;
    void OnEnable() override { Refresh(); } // the map may have grown

private:
    void Refresh();
    void OnClick();

    SingleTaps taps; // once connected, the same button writes a letter
};

}
