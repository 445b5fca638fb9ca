#pragma once

#include "services/reminders/Notifications.h"

namespace ThornwakeIsland
{

struct PirateState;

// Reminds players when the pirates come near, when they land, and when they are about to sail; but
// not those who haven't played with them for two weeks.
void RemindOfPirates(const PirateState& state, Notifications::Agenda& agenda);

}
