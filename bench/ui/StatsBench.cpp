/*
 * Measures what 20 times and 20 bars on one card add to a frame when they are given new values. A
 * frame at rest is timed first and taken off both results. All the bars show the same Amount, so
 * one change to it concerns each of them.
 */
#include "Measure.h"

#include "content/records/Amount.h"
#include "engine/core/Stage.h"
#include "scenes/Subjects.h"
#include "scenes/templates/Stats.h"
#include "ui/stats/AmountStatView.h"
#include "ui/stats/Stats.h"
#include "ui/stats/TimeStatView.h"

using namespace Engine;
using namespace ThornwakeIsland;

MEASURE(Stats)
{
    RegisterTemplates();
    Stage stage;
    Node& column = stage.Add("card", [](Node&) {});
    Stats stats(&AddStats(column, {}, 60));
    std::vector<TimeStatView*> times;
    std::vector<AmountStatView*> bars;
    Data::Amount amount;
    amount.Max = 1000;
    for (int i = 0; i < 20; ++i)
    {
        times.push_back(stats.Add<TimeStatView>());
        bars.push_back(stats.Add<AmountStatView>());
        bars.back()->SetAmount(&amount);
    }
    stage.Run(1);
    double atRest = Bench::Milliseconds([&] { stage.Step(); });

    // Handles tell in every frame how long their work still takes, and nearly always that is what they show already.
    TimeSpan left = TimeSpan::FromHours(1);
    auto wait = [&]
    {
        // It takes 10,000 calls to lose one second, so one call hardly differs from the next.
        left = left - TimeSpan::FromSeconds(0.0001);
        for (TimeStatView* time : times) time->SetTime(left, TimeSpan::FromHours(2), false);
        stage.Step();
    };
    Bench::AtMost("a frame in which 20 times run", Bench::Milliseconds(wait) - atRest, "ms", 0.06);
    Bench::AtMost("what it allocates", Bench::Allocations(wait), "times", 0);

    auto grow = [&]
    {
        // Goes back and forth between empty and full, 0 and 1000, so each call gives the bars the
        // longest way to run.
        amount.RawCurrent = amount.RawCurrent == 0 ? 1000 : 0;
        for (AmountStatView* bar : bars) bar->SetAmount(&amount);
        stage.Run(0.5);
    };
    // Half a second is 30 frames, so the total is divided by 30 before the frame at rest is taken
    // off.
    Bench::AtMost("a frame in which 20 bars run to a new value", Bench::Milliseconds(grow) / 30 - atRest, "ms", 0.4);
}
