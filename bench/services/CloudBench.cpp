#include "Measure.h"

#include "content/records/game/GameData.h"
#include "engine/core/Stage.h"
#include "rules/work/Hourglass.h"
#include "save/SaveLoad.h"
#include "services/backend/CloudGame.h"
#include "services/backend/CloudSlots.h"
#include "services/outside/Quiet.h"
#include "support/LateGame.h"

using namespace ThornwakeIsland;

// Packing and reading games is for errands. This is what is left for the frame.
MEASURE(Cloud)
{
    Engine::Stage stage;
    Engine::RecordScope scope;
    Data::Hourglass::EnforceServerTime(true, Engine::Clocks::UtcNow());
    CloudGame game = *CloudGame::Pack(*SaveLoad().GameDataToByteArray(MakeLateGame()));
    std::printf("a late game in the cloud: %zu letters\n", game.Text.size());
    auto upload = [&]
    {
        CloudSlots slots;
        slots.gate = CloudSlots::Gate::Open;
        slots.SaveGame(game, [](bool) {});
    };
    Bench::AtMost("a frame's share of an upload", Bench::Milliseconds(upload), "ms", 0.05);

    CloudSlots waiting;
    for (int slot : {0, 4, 5}) waiting.gameState.Put({0, 1, CloudSlots::GetKey(slot), "", ""});
    waiting.gameState.lastSaveTime = Data::Hourglass::DateTimeToString(Data::Hourglass::ProjectedNow());
    waiting.gate = CloudSlots::Gate::Open;
    auto save = [&] { waiting.SaveGame(game.Bytes, [](bool) {}); };
    Bench::AtMost("of a save that isn't to be uploaded", Bench::Milliseconds(save) * 1000, "us", 1);
    Engine::Worker::FinishAll();
    Data::Hourglass::Invalidate();
}
