#pragma once

#include "ui/stats/StatView.h"

namespace ThornwakeIsland
{
namespace Data
{
class Amount;
}

// How often a helper who doesn't stay on the island can still be used.
class ChargeView : public StatView
{
public:
    void SetCharge(Data::Amount* amount); // null hides it

    void Refresh() override;

private:
    Data::Amount* charge = nullptr;
};

}
