#include "garden/GardenTools.h"

#include "content/reading/Numbers.h"
#include "engine/device/Clipboard.h"
#include "engine/input/TextField.h"
#include "engine/letters/Label.h"
#include "garden/GameGarden.h"
#include "garden/board/GardenBoard.h"
#include "garden/board/pieces/GardenStorage.h"
#include "rules/garden/LevelDownload.h"
#include "rules/garden/Utilities.h"

#include <fmt/format.h>

namespace ThornwakeIsland::Gardens
{

void GardenTools::OnFrame()
{
    if (!garden->Level()) return;
    const GardenLevel& level = *garden->model->level;
    const std::string time = Utilities::SpanToTime(Engine::Clocks::LocalNow() - level.timeStarted);
    const int feasts = level.comboRainCount + level.comboSunCount + level.comboRainbowCount;
    about->SetText(
        fmt::format("bed {}, {}, revision {}, feasts {}, missing {}", level.level, time, level.revision, feasts, level.GoalsMissing()));
}

// ---- Levels ----

bool GardenTools::Leave() const
{
    if (!garden->Level() && !garden->IsBusy()) return false;
    garden->Interrupt();
    return true;
}

void GardenTools::PreviousLevel()
{
    if (Leave()) garden->model->PreviousLevel(1, true);
}

void GardenTools::NextLevel()
{
    if (Leave()) garden->model->NextLevel(1, true);
}

void GardenTools::RestartLevel()
{
    if (Leave()) garden->model->RestartLevel();
}

void GardenTools::OpenLevel()
{
    if (!Leave() || garden->model->LoadLevel(Data::Numbers::ReadInt(number->Content()).value_or(0))) return;
    garden->Level() ? garden->model->RestartLevel() : void(garden->model->NextLevel()); // there is none of that number
}

void GardenTools::FinishLevel()
{
    if (!garden->model || !garden->model->running) return;
    for (GardenLevelGoal& goal : garden->model->level->goals) goal.amount = goal.target;
    garden->model->AddMove();
    garden->model->UpdateScore();
    garden->EndGame(EndGameType::WIN);
}

void GardenTools::SetMoves()
{
    if (std::optional<int> moves = Data::Numbers::ReadInt(number->Content()); moves && garden->model) garden->model->SetMoves(*moves);
}

void GardenTools::NoIntroToggle()
{
    garden->noIntro = !garden->noIntro;
}

void GardenTools::OnLevelLoad()
{
    const std::string url = GardenSettings::Read(garden->season).levelsUpdateUrl;
    if (loading.IsRunning() || !garden->Level()) return;
    if (!url.empty()) return Run(loading, garden->LoadLevelData(url, true));
    Leave();
    garden->model->ReadContentTable();
    garden->model->RestartLevel();
}

// ---- The bed ----

void GardenTools::AddSpecial(GardenAdditionType weather)
{
    if (GardenTile* tile = garden->board->GetRandomTile()) garden->board->AddSpecialTile(weather, *tile);
}

void GardenTools::AddRainTile()
{
    AddSpecial(GardenAdditionType::SPECIAL_RAIN);
}

void GardenTools::AddSunTile()
{
    AddSpecial(GardenAdditionType::SPECIAL_SUN);
}

void GardenTools::AddRainbowTile()
{
    AddSpecial(GardenAdditionType::SPECIAL_RAINBOW);
}

void GardenTools::AddShovel()
{
    if (garden->Level()) garden->storageMain->AddShovel();
}

void GardenTools::ResetTiles()
{
    garden->board->ResetTiles();
}

void GardenTools::Copy()
{
    if (std::optional<GardenSaveGame> save = garden->GetSaveGame()) Engine::Clipboard::SetText(save->ToJson());
}

void GardenTools::Paste()
{
    if (std::optional<GardenSaveGame> save = GardenSaveGame::FromJson(Engine::Clipboard::Text(), garden->season)) Load(std::move(*save));
}

void GardenTools::SaveLoad()
{
    if (std::optional<GardenSaveGame> save = garden->GetSaveGame()) Load(std::move(*save));
}

void GardenTools::Load(GardenSaveGame save) const
{
    if (!Leave()) return;
    save.specialBomb = save.specialDiscard = save.specialFiveMoves = 0; // help belongs to the player, not to the bed
    garden->LoadGame(save);
}

}
