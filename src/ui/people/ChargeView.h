#pragma once

#include "ui/stats/StatView.h"

namespace ThornwakeIsland
{
namespace Data
{
class Amount;
}

// How often somebody can still help, for those who don't stay.
class ChargeView : public StatView
{
public:
    void SetCharge(Data::Amount* amount); // null hides it

    void Refresh() override;

private:
    Data::Amount* charge = nullptr;
};

}
