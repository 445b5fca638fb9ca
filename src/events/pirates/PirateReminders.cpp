#include "events/pirates/PirateReminders.h"

#include "events/pirates/PirateManager.h"

namespace ThornwakeIsland
{

using namespace Engine;

void RemindOfPirates(const PirateState& state, Notifications::Agenda& agenda)
{
    constexpr int ComeNear = 690, HaveLanded = 691, AreLeaving = 692;
    using Notifications::Ids;
    if (!state.Data || state.Type == PirateStateType::Init || state.Type == PirateStateType::None) return;
    double minutes = state.Data->lastCompleted > 0 ? state.Data->timestamp - state.Data->lastCompleted : 0;
    if (TimeSpan::FromMinutes(minutes) >= TimeSpan::FromDays(14)) return;
    const PirateVisit& visit = state.Visit;
    bool isHere = state.Type == PirateStateType::Active;
    DateTime leaving = isHere ? visit.End : visit.Return + (visit.End - visit.Start);
    agenda.AddAt(Ids::Pirate, visit.Return - TimeSpan::FromHours(6), ComeNear);
    agenda.AddAt(Ids::Pirate, visit.Return, HaveLanded);
    agenda.AddAt(Ids::Pirate, leaving - TimeSpan::FromHours(4), AreLeaving);
}

}
