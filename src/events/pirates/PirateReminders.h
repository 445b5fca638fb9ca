#pragma once

#include "services/reminders/Notifications.h"

namespace ThornwakeIsland
{

struct PirateState;

// When they come near, when they land, and when they are about to sail. Who hasn't played with them for two weeks is left alone.
void RemindOfPirates(const PirateState& state, Notifications::Agenda& agenda);

}
