/*
 * Begins a game on a fixed day, switches all seasons on through a calendar in the settings and
 * measures their update and a whole second of play. Pirates, damsel and temple then join, and the
 * same second is measured again, followed by saving all three. Before each of the two stages the
 * states are checked, since events that stayed off would make the figures look good.
 */
#include "Measure.h"
#include "Played.h"

#include "content/records/game/World.h"
#include "content/records/places/Explore.h"
#include "content/store/Collection.h"
#include "engine/core/Stage.h"
#include "engine/device/Clocks.h"
#include "engine/draw/driver/Drawing.h"
#include "events/isles/DamselManager.h"
#include "events/isles/TempleManager.h"
#include "events/pirates/PirateManager.h"
#include "rules/events/LiveEvents.h"
#include "rules/settings/GlobalSettings.h"
#include "rules/work/Hourglass.h"

#include <fmt/format.h>
#include <stdexcept>

// What it costs that all seasons are on, and then all other events as well: once a minute each season puts its places, the camp and
// the map in order, and the others look at the clock every second.
namespace ThornwakeIsland
{

using namespace Engine;

// Writes a calendar with an entry for each season the game knows, so a new season is measured
// without a change here.
static std::string Calendar()
{
    std::string lines;
    for (const Logic::LiveEventTrigger* season : Logic::LiveEvents::All())
        lines += fmt::format(R"({}{{"name":"{}","init":"01/01/2026 00:00:00","start":"02/01/2026 00:00:00","end":"01/01/2099 00:00:00"}})",
                             lines.empty() ? "" : ",", season->name);
    return R"({"events":[)" + lines + "]}";
}

MEASURE(Seasons)
{
    Stage stage;
    Drawing::Current().IsBlind = true;
    // Lies between the start and the end that the calendar gives to every season.
    stage.SetUtc(*DateTime::Of(2026, 6, 1));
    Bench::BeginGame(stage);
    // Fills the discovery of each site that has one, so that all of them count as found. Either
    // pointer may be null.
    for (auto* site : Data::Collection::GetGroup<Data::Explore>("explore"))
        if (site->Discover && site->Discover->Amount) site->Discover->Amount->RawCurrent = site->Discover->Amount->Max;
    // Tells the game's clock the same time that the stage has, before the seasons are compared
    // with it.
    Data::Hourglass::EnforceServerTime(true, Clocks::UtcNow());
    GlobalSettings::SetString("liveEvents", Calendar());
    // Called by hand after the calendar is set, so the states are up to date for the check below.
    Logic::LiveEvents::Update();
    for (const Logic::LiveEventTrigger* season : Logic::LiveEvents::All())
        if (season->GetState() != Data::LiveEventState::Active) throw std::logic_error(std::string(season->name) + " isn't on");

    Bench::AtMost("a look at all seasons", Bench::Milliseconds(&Logic::LiveEvents::Update), "ms", 0.08);
    auto second = [&] { stage.Run(1); };
    // The first second may do work that later ones don't, so it isn't measured.
    second();
    // A second has 60 frames, so 3 ms for the second are 0.05 ms for a frame.
    Bench::AtMost("a frame while all of them are on, without drawing", Bench::Milliseconds(second) / 60, "ms", 0.05);

    GlobalSettings::SetString("pirateSettings", R"({"Visit":{"_start":1,"_delay":10080,"_duration":10080}})");
    // Tells listeners that the settings have changed, before the pirates are loaded.
    GlobalSettings::OnUpdate.Raise();
    Data::Collection::World()->UsePirates = true;
    PirateManager& pirates = *PirateManager::instance;
    DamselManager& damsel = *DamselManager::instance;
    TempleManager& temple = *TempleManager::instance;
    pirates.Load();
    temple.Load();
    // Gives the events time to reach their active state.
    stage.Run(10);
    if (pirates.State().Type != PirateStateType::Active || damsel.GetCurrentState() != Logic::DamselStateType::Active)
        throw std::logic_error("the pirates or the damsel aren't there");
    Bench::AtMost("the same with pirates, damsel and temple", Bench::Milliseconds(second) / 60, "ms", 0.05);
    // Measured over 100 runs, so at most 10 requests in 100 seconds of play are ok.
    Bench::AtMost("how often such a second asks for memory", Bench::Allocations(second), "times", 0.1);
    auto keep = [&]
    {
        pirates.Save();
        damsel.Save();
        temple.Save();
    };
    Bench::AtMost("writing down how they stand", Bench::Milliseconds(keep), "ms", 0.1);
}

}
