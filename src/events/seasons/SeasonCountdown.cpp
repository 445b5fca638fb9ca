#include "events/seasons/SeasonCountdown.h"

#include "content/language/Localization.h"
#include "engine/letters/Label.h"
#include "rules/events/LiveEventTrigger.h"
#include "rules/work/Hourglass.h"
#include "ui/text/DisplayUtil.h"

#include <algorithm>

namespace ThornwakeIsland
{

using namespace Engine;

// "2d 5h", "3h 20m", "11m", "10m 5s", "59s".
static std::string Short(TimeSpan left)
{
    using enum TimeUnit;
    auto write = [](int large, TimeUnit unit, int small, TimeUnit smallUnit)
    { return DisplayUtil::ToString(large, unit) + " " + DisplayUtil::ToString(small, smallUnit); };
    if (left.Days() > 0) return write(left.Days(), Day, left.Hours(), Hour);
    if (left.Hours() > 0) return write(left.Hours(), Hour, left.Minutes(), Minute);
    if (left.Minutes() > 10) return DisplayUtil::ToString(left.Minutes(), Minute);
    if (left.Minutes() > 0) return write(left.Minutes(), Minute, left.Seconds(), Second);
    return DisplayUtil::ToString(left.Seconds(), Second);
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
