#include "garden/GardenTools.h"

#include "content/reading/Numbers.h"
#include "engine/device/Clipboard.h"
#include "engine/input/TextField.h"
#include "engine/letters/Label.h"
#include "garden/GameGarden.h"
#include "garden/board/GardenBoard.h"
#include "garden/board/pieces/GardenStorage.h"
#include "rules/garden/Utilities.h"

#include <fmt/format.h>

namespace ThornwakeIsland::Gardens
{

bool GardenTools::IsPlayed() const
{
    return garden->model && garden->model->level;
}

void GardenTools::OnFrame()
{
    if (!IsPlayed()) return;
    const GardenLevel& level = *garden->model->level;
    const std::string time = Utilities::SpanToTime(Engine::Clocks::LocalNow() - level.timeStarted);
    const int feasts = level.comboRainCount + level.comboSunCount + level.comboRainbowCount;
    about->SetText(fmt::format("bed {}, {}\nrevision {}, feasts {}", level.level, time, level.revision, feasts));
}

// ---- Levels ----

void GardenTools::PreviousLevel()
{
    if (!IsPlayed()) return;
    garden->Interrupt();
    garden->model->PreviousLevel(1, true);
}

void GardenTools::NextLevel()
{
    if (!IsPlayed()) return;
    garden->Interrupt();
    garden->model->NextLevel(1, true);
}

void GardenTools::RestartLevel()
{
    if (!IsPlayed()) return;
    garden->Interrupt();
    garden->model->RestartLevel();
}

void GardenTools::OpenLevel()
{
    if (!IsPlayed()) return;
    garden->Interrupt();
    if (!garden->model->LoadLevel(Data::Numbers::ReadInt(number->Content()).value_or(0))) garden->model->RestartLevel();
}

void GardenTools::FinishLevel()
{
    if (!IsPlayed() || !garden->model->running) return;
    for (GardenLevelGoal& goal : garden->model->level->goals) goal.amount = goal.target;
    garden->model->AddMove();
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
    if (!IsPlayed()) return;
    garden->Interrupt();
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
    if (IsPlayed()) garden->storageMain->AddShovel();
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
    std::optional<GardenSaveGame> save = GardenSaveGame::FromJson(Engine::Clipboard::Text(), garden->season);
    if (!save || !IsPlayed()) return;
    save->specialBomb = save->specialDiscard = save->specialFiveMoves = 0; // help belongs to the player, not to the bed
    garden->Interrupt();
    garden->LoadGame(*save);
}

}
