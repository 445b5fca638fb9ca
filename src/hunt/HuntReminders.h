#pragma once

#include "rules/hunt/HuntData.h"
#include "services/reminders/Notifications.h"

namespace ThornwakeIsland
{

// Reminds players that the next hunt has begun, and that one will soon be over; but not those who haven't finished one for two weeks.
void RemindOfHunt(const Logic::HuntState& hunt, Notifications::Agenda& agenda);

}
