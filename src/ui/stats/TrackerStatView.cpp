/*
 * Moves the mark from 50 to 0 by 5 for each full tenth: 0.256 puts it at 40 and reads 25.6%.
 */
#include "ui/stats/TrackerStatView.h"

#include "engine/letters/Label.h"

#include <cmath>
#include <fmt/format.h>

namespace ThornwakeIsland
{

void TrackerStatView::UpdateTrack(float share)
{
    trackTransform->SetPosition({0, 50 - 5 * std::floor(10 * share)});
    statText->SetText(fmt::format("{}%", std::round(share * 1000) / 10));
}

}
