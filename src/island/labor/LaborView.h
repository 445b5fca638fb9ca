#pragma once

#include "content/records/places/Labor.h"
#include "ui/views/LocationViews.h"

namespace Engine
{
class Animator;
}

namespace ThornwakeIsland
{

// The card of a place in this dial: here, of a workshop that produces something.
class LaborView : public SideLocationView<Data::Labor>
{
public:
    Engine::Animator* laborAnimator = nullptr; // set by the template: moves while somebody works there

    void SelectThis(); // a tap on it

    void Refresh() override;

protected:
    virtual void ShowLabor(); // what is below the name
};

// Birds live here. One slot counts them all.
class BirdCageView : public LaborView
{
protected:
    void ShowLabor() override;
};

// A mech's crew is only shown in the handle, which also lets it get in and out.
class MechAssemblyView : public LaborView
{
public:
    // The same for a button on the card.
    void EnterMech();
    void ExitMech();

protected:
    void ShowLabor() override {}
};

}
