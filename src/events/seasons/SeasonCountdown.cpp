#include "events/seasons/SeasonCountdown.h"

#include "content/language/Localization.h"
#include "engine/letters/Label.h"
#include "rules/events/LiveEventTrigger.h"
#include "rules/work/Hourglass.h"

#include <algorithm>

namespace ThornwakeIsland
{

using namespace Engine;

// "2d 5h", "3h 20m", "11m", "10m 5s", "59s".
static std::string Short(TimeSpan left)
{
    auto write = [](int large, const char* unit, int small, const char* smallUnit)
    { return std::to_string(large) + unit + " " + std::to_string(small) + smallUnit; };
    if (left.Days() > 0) return write(left.Days(), "d", left.Hours(), "h");
    if (left.Hours() > 0) return write(left.Hours(), "h", left.Minutes(), "m");
    if (left.Minutes() > 10) return std::to_string(left.Minutes()) + "m";
    if (left.Minutes() > 0) return write(left.Minutes(), "m", left.Seconds(), "s");
    return std::to_string(left.Seconds()) + "s";
}

void SeasonCountdown::OnEnable()
{
    Run(Count());
}

Routine SeasonCountdown::Count()
{
    while (true)
    {
        Refresh();
        co_await Wait(1);
    }
}

void SeasonCountdown::Refresh()
{
    constexpr int LeavingIn = 578;
    const Data::LiveEvent* record = liveEvent->Record();
    const DateTime now = Data::Hourglass::ProjectedNow();
    const bool isOn = record && now >= record->Start && now <= record->End;
    holder->SetActive(isOn);
    if (!isOn) return;
    const TimeSpan left = record->End - now;
    const double share = left.TotalSeconds() / (record->End - record->Start).TotalSeconds();
    time->SetText(Localization::Get(LeavingIn) + " " + Short(left));
    bar->SetAnchors({0, 0}, {std::clamp(float(share), 0.0f, 1.0f), 1});
}

}
