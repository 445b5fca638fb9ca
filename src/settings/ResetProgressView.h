#pragma once

#include "ui/dialogs/DialogView.h"
#include "ui/widgets/SingleTaps.h"

namespace Engine
{
class Label;
}

namespace ThornwakeIsland
{

// Asks twice whether the player wants to start over, and then lets the island go.
class ResetProgressView : public DialogView
{
public:
    static inline Engine::Ref<ResetProgressView> instance;

    // Set by the scene.
    Engine::Label* description = nullptr;
    Engine::Node* kettle = nullptr; // seen while it is mentioned
    Engine::Node* answers = nullptr;

    void Show() override;
    void OnYesClick();
    void OnNoClick() { OnBackButtonClick(); }
    void OnShadeClick() override {}

    void OnCreate() override;

protected:
    void OnNavigation(Engine::Node* view) override;

private:
    void UpdateTexts();

    int confirmations = 0; // after the second the island goes
    SingleTaps yesses;
};

}
