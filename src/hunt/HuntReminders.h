#pragma once

#include "rules/hunt/HuntData.h"
#include "services/reminders/Notifications.h"

namespace ThornwakeIsland
{

// That the next hunt has begun, and that one will soon be over. Who hasn't hunted for two weeks isn't asked to.
void RemindOfHunt(const Logic::HuntState& hunt, Notifications::Agenda& agenda);

}
