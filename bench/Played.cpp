/*
 * Brings the game into the state that a benchmark wants, either by loading scenes on a stage or by
 * installing content and a game directly. Both ways of installing open the heap, set the cook book
 * and only then make or read the game.
 */
#include "Played.h"

#include "engine/core/Stage.h"
#include "engine/draw/driver/Drawing.h"
#include "rules/installation/Installation.h"
#include "save/GameDataSerializer.h"
#include "scenes/Register.h"
#include "ui/game/Game.h"

#include <stdexcept>

using namespace ThornwakeIsland;
using Data::Installation;

void Bench::BeginGame(Engine::Stage& stage)
{
    RegisterScenes();
    stage.Load("Loader");
    // Throws instead of letting a benchmark measure a game that never became ready.
    if (!stage.RunUntil([] { return Game::IsReady(); }, 10)) throw std::runtime_error("the game doesn't begin");
}

int Bench::PicturesOfASecond(Engine::Stage& stage)
{
    int pictures = 0;
    // 60 steps count as one second.
    for (int frame = 0; frame < 60; ++frame)
    {
        stage.Step();
        pictures += Engine::Drawing::Current().HasChanged();
    }
    return pictures;
}

static void SetGame(Data::GameData* game)
{
    // The game is prepared before it is set as the current one.
    Installation::AfterDeserialize(game);
    Installation::SetGameData(game);
}

void Bench::InstallIsland(const std::string& elements)
{
    Installation::Init();
    Installation::OpenHeap();
    Installation::SetCookBook(
        Installation::CreateCookBook("<content version='40' revision='1'>" + elements + "</content>", "<map/>", "<camp/>"));
    SetGame(Installation::CreateGameData());
}

void Bench::Install(const std::string& content, const std::string& save)
{
    // The old content and game are unset before the heap is opened for new ones.
    Installation::SetCookBook(nullptr);
    Installation::SetGameData(nullptr);
    Installation::OpenHeap();
    Installation::SetCookBook(GameDataSerializer::Read<Data::CookBook>(content));
    // An empty save stands for a new game.
    SetGame(save.empty() ? Installation::CreateGameData() : GameDataSerializer::Read<Data::GameData>(save));
}
