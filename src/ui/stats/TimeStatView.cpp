/*
 * Shows a remaining time that SetTime brings in; the view doesn't count it down by itself, except
 * during a rush. SetTime also queues ticks, which Tick plays one after another from frame to
 * frame. A rush shrinks the shown time to nothing and ends in EndRush, whether its second is over,
 * a caller asks or the view is disabled.
 */
#include "ui/stats/TimeStatView.h"

#include "content/language/Localization.h"
#include "content/records/game/World.h"
#include "content/store/Collection.h"
#include "engine/core/Time.h"
#include "engine/draw/Image.h"
#include "engine/letters/Label.h"
#include "rules/helpers/BaseExtension.h"
#include "rules/helpers/DurationExtension.h"
#include "rules/helpers/LocationExtension.h"
#include "ui/text/DisplayUtil.h"

#include <algorithm>
#include <cmath>

namespace ThornwakeIsland
{

using namespace Engine;

void TimeStatView::SetTime(TimeSpan countdown, TimeSpan whole, bool boosted)
{
    if (rushing) return;
    duration = whole;
    remaining = countdown.Ticks ? countdown : duration;

    // The clock ticks once for each second that has passed; for several at once, too.
    if (remaining.TotalSeconds() < lastTickTime - 1)
    {
        ++ticks;
        lastTickTime = remaining.TotalSeconds();
    }
    // Work at its full length sets the mark anew. Otherwise the low mark of shorter work before it
    // would hold back the ticks.
    if (remaining == duration)
    {
        ticks = 0;
        lastTickTime = duration.TotalSeconds();
    }
    if (boostedImage) boostedImage->Object->SetActive(boosted);
    Refresh();
}

void TimeStatView::SetTime(const Data::Location* place)
{
    using namespace Logic;
    const Data::World* world = Data::Collection::World();
    // Set before the other SetTime runs, because that one refreshes the view and Show reads it.
    isWaiting = LocationExtension::IsReadyForWork(place);
    SetTime(DurationExtension::ProjectedCountdown(place), DurationExtension::ProjectedDuration(place),
            BaseExtension::IsActive(world->SteamEngineGems) || BaseExtension::IsActive(world->SteamEngineAds));
}

// With the mark at its maximum, the next SetTime counts as a passed second and queues one tick,
// unless the work is at its full length.
void TimeStatView::ResetTickTime()
{
    ticks = 0;
    lastTickTime = std::numeric_limits<double>::max();
}

void TimeStatView::Clear()
{
    RushEnd.Clear();
    ResetTickTime();
    isWaiting = false;
}

void TimeStatView::Show(TimeSpan left)
{
    constexpr int Waiting = 30782;
    if (isWaiting)
        WriteWords(Localization::Get(Waiting));
    else
        WriteNumber(DisplayUtil::ToString(left, false, true, true));
    float share = duration.Ticks > 0 ? std::clamp(float(left.TotalSeconds() / duration.TotalSeconds()), 0.0f, 1.0f) : 0;
    SetBarProgress(fullImage, share);
}

// ---- Running down ----

void TimeStatView::Rush()
{
    rushing = true;
    rushTimer = 1;
    ticks = 100;
}

void TimeStatView::RunDown()
{
    rushTimer = std::max(rushTimer - Time::Delta(), 0.0f);
    // The stored remaining time stays as it is; 60 s at a timer of 0.5 show as 30 s.
    Show(TimeSpan{int64_t(double(remaining.Ticks) * rushTimer)});
    if (rushTimer == 0) EndRush();
}

void TimeStatView::EndRush()
{
    // The flag falls before the event is raised, so a listener may already call SetTime or Rush
    // again.
    if (!std::exchange(rushing, false)) return;
    ticks = 0;
    RushEnd.Raise();
}

void TimeStatView::OnDisable()
{
    EndRush();
}

// ---- What moves by itself ----

void TimeStatView::OnFrame()
{
    constexpr double BoostSpeed = 3; // pictures a second
    if (rushing) RunDown();
    Tick();
    if (boostedImage && boostedImage->Object->IsActive())
        boostedImage->Object->SetPosition({float(std::fmod(Time::Now() * BoostSpeed, 1)) * boostedImage->Picture->Size.X, 0});
}

void TimeStatView::Tick()
{
    if (tick == 0 && ticks > 0)
    {
        --ticks;
        tick = 1;
    }
    if (tick == 0) return;
    // A tick lasts about 1.14 s, or 0.2 s in a rush.
    tick = std::max(tick - Time::Delta() * (rushing ? 5.0f : 0.88f), 0.0f);
    // With 9 pictures, a tick at 0.5 shows picture 4, counted from 0. At 0 the override is taken
    // away.
    iconImage->Override = tick > 0 ? clockImages[size_t((1 - tick) * float(clockImages.size() - 1))] : nullptr;
}

}
