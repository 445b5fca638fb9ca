#pragma once

#include "ui/dials/DialHandles.h"
#include "ui/widgets/SingleTaps.h"

namespace Engine
{
class Animator;
}

namespace ThornwakeIsland
{
namespace Data
{
class Labor;
class Mech;
}

class ConfirmStatView;

// The handle of the labour dial: who works at the chosen place, and what that brings. A tap on somebody sends them home. The
// crew of a mech climbs in and out of it here.
class LaborHandleView : public HorizontalHandleView
{
public:
    Engine::Animator* laborAnimator = nullptr; // set by the scene: moves while somebody works there

    void Refresh() override;

protected:
    void OnModelChange() override;

private:
    void ShowMech(Data::Labor* place);
    void ShowCrewButton(const Data::Labor* place, const Data::Mech* mech);
    void OnCrewButton();

    SingleTaps boardings{0.5}; // the same button lets the crew out again
};

}
