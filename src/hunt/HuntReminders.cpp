#include "hunt/HuntReminders.h"

namespace ThornwakeIsland
{

using namespace Engine;

void RemindOfHunt(const Logic::HuntState& hunt, Notifications::Agenda& agenda)
{
    constexpr int AtHome = 669, OneHourLeft = 670;
    using Notifications::Ids;
    bool isWaiting = hunt.Type == Logic::HuntStateType::Waiting, isActive = hunt.Type == Logic::HuntStateType::Active;
    if (!hunt.Data || !hunt.Settings || (!isWaiting && !isActive)) return;
    if (hunt.Data->HuntLastCompleted <= agenda.GameNow - TimeSpan::FromDays(14)) return;
    agenda.AddAt(Ids::Hunt, hunt.Data->HuntEnd - TimeSpan::FromHours(1), OneHourLeft);
    agenda.AddAt(Ids::Hunt, isWaiting ? hunt.Data->HuntStart : hunt.Data->HuntEnd + hunt.Settings->HuntCooldown(), AtHome);
}

}
