#include "rules/garden/GardenModel.h"

using namespace ThornwakeIsland::Gardens;

// A table of levels from outside, and a saved garden, in any form: there is always a level to play.
extern "C" int LLVMFuzzerTestOneInput(const char* data, size_t size)
{
    std::string_view text(data, size);
    for (Season season : {Season::Summer, Season::Winter})
    {
        Growth garden;
        garden.ReadGrowth(season);
        GardenModel model(garden);
        model.SetData(LevelTable::Tidy(season, text));
        GardenSaveGame save = GardenSaveGame::FromJson(text, season).value_or(GardenSaveGame());
        if (save.data.empty()) save.data = text;
        model.Load(save);
        if (!model.level) __builtin_trap();
        model.level->GetRandomPiece();
        model.level->GetRandomAddition();
        model.AddScore(GardenProduceType::POINT, 1, 1);
        model.AddMove();
        model.NextLevel();
        model.PreviousLevel();
        if (!GardenSaveGame::FromJson(model.Save()->ToJson(), season)) __builtin_trap();
    }
    return 0;
}
