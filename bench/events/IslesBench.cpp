#include "Measure.h"

#include "engine/core/Stage.h"
#include "events/isles/DamselManager.h"
#include "scenes/events/Isles.h"

using namespace Engine;
using namespace ThornwakeIsland;

// Signs on the map are told every second what is left of a visit.
MEASURE(Isles)
{
    Stage stage;
    stage.Add("map", [](Node& map) { AddIsles(map); });
    stage.Step();
    auto tell = [] { DamselManager::onStateChange.Raise(Logic::DamselStateType::Active); };
    Bench::AtMost("a second of the damsel's visit", Bench::Milliseconds(tell), "ms", 0.001);
    Bench::AtMost("what it allocates", Bench::Allocations(tell), "times", 0);
}
