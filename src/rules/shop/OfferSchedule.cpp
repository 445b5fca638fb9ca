#include "rules/shop/OfferSchedule.h"

#include "rules/settings/GlobalSettings.h"
#include "rules/work/Hourglass.h"

#include <algorithm>

namespace ThornwakeIsland
{

using namespace Engine;
using Data::Hourglass::ProjectedNow;

static TimeSpan Setting(GlobalSettings::Category category)
{
    return TimeSpan::FromSeconds(GlobalSettings::GetValue(category));
}

void OfferSchedule::TryToResetTimers(bool force)
{
    for (ValuePackSettings* pack : Packs) pack->ReadSettings();
    DateTime start = FindStart(), now = ProjectedNow();
    TimeSpan cycle = Calculate(force);
    bool isOver = start + cycle + Setting(GlobalSettings::VALUE_PACK_REPEAT_CYCLE_DELAY) < now;
    bool isAhead = start > now + cycle; // the clock was wrong when it began
    if (!force && (isOver || isAhead)) Calculate(true);
    for (ValuePackSettings* pack : Packs)
    {
        pack->UpdateDiscount();
        pack->WriteSettings();
    }
}

DateTime OfferSchedule::FindStart() const
{
    auto first = std::ranges::find(Packs, false, &ValuePackSettings::isBought);
    return first == Packs.end() ? ProjectedNow() : (*first)->start;
}

TimeSpan OfferSchedule::Calculate(bool restart)
{
    TimeSpan duration = Setting(GlobalSettings::VALUE_PACK_DISCOUNT_DURATION);
    TimeSpan delay = Setting(GlobalSettings::VALUE_PACK_DISCOUNT_DELAY);
    DateTime now = ProjectedNow();
    now.Ticks -= now.Ticks % TimeSpan::PerSecond; // as it is kept
    TimeSpan offset;
    for (ValuePackSettings* pack : Packs)
    {
        if (pack->isBought) continue;
        if (!pack->isOld) restart = true; // and all behind it have to wait for it
        pack->isOld = true;
        if (restart) pack->start = now + offset;
        pack->duration = duration;
        pack->end = pack->start + duration;
        offset = offset + duration + delay;
    }
    return offset;
}

ValuePackSettings* OfferSchedule::Current() const
{
    ValuePackSettings* current = nullptr;
    for (ValuePackSettings* pack : Packs)
        if (pack->isDiscounted && !pack->isBought) current = pack;
    return current;
}

}
