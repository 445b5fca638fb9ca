#pragma once

#include "ui/dials/WorkHandleView.h"

namespace ThornwakeIsland
{

// The handle of the forage dial: the chosen spot, and what it gives.
class ForageHandleView : public WorkHandleView
{
public:
    ForageHandleView() : WorkHandleView(Data::SkillType::Forage) {}

    void Refresh() override;
    void OnPointerDown(Engine::PointerEvent& pointer) override; // not once the work is done: it is about to burn

protected:
    void OnModelChange() override;
    bool CanRush() const override;
};

}
