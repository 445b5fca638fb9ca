#pragma once

#include "content/records/Amount.h"
#include "ui/views/BasicView.h"

namespace ThornwakeIsland
{

// The parts that a building or a place asks for: a slot for each, or a bar when one part is needed several times. It slides out
// of sight when there is nothing to show.
class LocationPartsView : public BasicView
{
public:
    bool canShowCost = false, canShowUnknown = false, canAnimate = false, canShowPopups = false; // set by the template

    void SetParts(const Engine::List<Data::ItemAmount*>* parts);
    void Refresh() override;
};

}
