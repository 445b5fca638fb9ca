#pragma once

#include "ui/dialogs/DialogView.h"

namespace ThornwakeIsland
{

// The logbook and the fight: they slide in from the right and cover the whole screen. While a story
// waits for an answer, neither the back key nor a tap beside them closes them.
class StoryDialog : public DialogView
{
public:
    Engine::Node* background = nullptr; // set by the scene: reaches up to the edge of the screen, also beside a camera

    void Hide() override;
    void Unload() override;
    void OnShadeClick() override {}
    void OnCreate() override;

protected:
    static constexpr float Pause = 2.2f; // before a story takes the screen: what led to it is still to be seen

    // A dialog that is sliding out comes back at once, whatever the delay.
    void SlideIn(float delay);

    virtual bool MayClose() const = 0;
    void OnNavigation(Engine::Node* view) override;

private:
    void Park();
};

}
