#pragma once

#include "island/people/PersonView.h"

namespace ThornwakeIsland
{

// The card of a mech, which is as able as its crew is now.
class PersonMechView : public PersonView
{
public:
    void Refresh() override;
};

}
