#pragma once

#include "ui/dialogs/DialogView.h"

namespace ThornwakeIsland
{

// Tells, after a garden, where the birds from there live.
class BirdCageInfoView : public DialogView
{
public:
    static inline Engine::Ref<BirdCageInfoView> instance;

    void Show() override { Grow(280); }

    void OnCreate() override;

protected:
    void OnHideEnd() override;
};

}
