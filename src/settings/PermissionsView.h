#pragma once

#include "ui/dialogs/DialogView.h"

namespace ThornwakeIsland
{

// Explains why the game wants to write where other programs can read, and has the device ask the player.
class PermissionsView : public DialogView
{
public:
    static inline Engine::Ref<PermissionsView> instance;

    // Lets the device ask at once, unless it was allowed already.
    static void Check();

    void Show() override;
    void OnOkClick();
    void OnShadeClick() override {}

    void OnCreate() override;
};

}
