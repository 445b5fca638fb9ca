#include "events/seasons/ShipInBay.h"

#include "engine/core/tweens/Tweens.h"
#include "story/logbook/LogbookView.h"

namespace ThornwakeIsland
{

using namespace Engine;

void ShipInBay::Set(bool isNowThere)
{
    if (std::exchange(isThere, isNowThere) == isNowThere) return;
    StopRoutines();
    Tweens::Kill(ship);
    ship->SetPosition({mooring, ship->Position().Y});
    Object->SetActive(true);
    if (!isThere) Run(Leave());
}

Routine ShipInBay::Leave()
{
    constexpr float Seconds = 10;
    co_await While(&LogbookView::IsShown);
    co_await Ended(Tweens::MoveX(ship, away, Seconds).SetEase(Ease::InSine));
    Object->SetActive(false);
}

}
