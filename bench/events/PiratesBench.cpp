/*
 * Starts a game at a time when the pirates are active and measures one tick of their manager, then
 * the building of lucky dips. The stage and the services are set up before the game begins,
 * because it may use both from its first step.
 */
#include "Measure.h"
#include "Played.h"

#include "content/records/game/World.h"
#include "content/store/Collection.h"
#include "engine/core/Stage.h"
#include "events/pirates/PirateManager.h"
#include "rules/pirates/GrindTree.h"
#include "services/outside/FolderBackend.h"
#include "services/outside/Outside.h"

#include <stdexcept>

namespace ThornwakeIsland
{

MEASURE(Pirates)
{
    Engine::Stage stage;
    FolderBackend backend;
    Outside::Backend = &backend;
    stage.SetUtc(*Engine::DateTime::Of(2026, 12, 25, 20)); // a Friday
    Bench::BeginGame(stage);
    Data::Collection::World()->UsePirates = true;
    PirateManager& pirates = *PirateManager::instance;
    pirates.Load();
    stage.Run(3);
    // Without this a tick with nothing to do would pass as a fast one.
    if (pirates.State().Type != PirateStateType::Active) throw std::runtime_error("the pirates don't come");
    auto second = [&] { pirates.Tick(); };
    Bench::AtMost("a second while the pirates are here", Bench::Milliseconds(second), "ms", 0.003);
    Bench::AtMost("memory that such a second asks for", Bench::Allocations(second), "times", 0);
    // The backend is a local object, so it is taken out before it ends with this function.
    Outside::Reset();

    constexpr int Dips = 60; // some take many tries
    auto grow = []
    {
        // The same 60 seeds in each run give the same mix of easy and hard trees, and the
        // remainder by 3 goes through three templates. The time is divided by 60 for a single dip.
        for (int seed = 1; seed <= Dips; ++seed)
        {
            GrindTree tree({.seed = seed, .tier = 2, .numberOfTries = 10, .position = -1, .templateIndex = seed % 3, .visited = {}});
            Bench::Keep(tree.Target());
        }
    };
    Bench::AtMost("putting a lucky dip together", Bench::Milliseconds(grow) / Dips, "ms", 0.6);
}

}
