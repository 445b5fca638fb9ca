#pragma once

#include "content/records/places/Forage.h"
#include "ui/views/LocationViews.h"

namespace ThornwakeIsland
{

class AmountStatView;
class TimeStatView;

// The card of a forage spot.
class ForageView : public SideLocationView<Data::Forage>
{
public:
    void SelectThis(); // a tap on it, if the tutorial allows

    void Init() override;
    void Refresh() override;

protected:
    void OnModelChange() override;
    virtual std::string_view Name() const;

private:
    AmountStatView* amountStatView = nullptr;
    TimeStatView* timeStatView = nullptr;
};

}
