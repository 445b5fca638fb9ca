#include "Played.h"

#include "content/store/Collection.h"
#include "engine/core/Stage.h"
#include "engine/draw/driver/Drawing.h"
#include "save/GameDataSerializer.h"
#include "scenes/Register.h"
#include "ui/game/Game.h"

#include <stdexcept>

using namespace ThornwakeIsland;
using Data::Collection;

void Bench::BeginGame(Engine::Stage& stage)
{
    RegisterScenes();
    stage.Load("Loader");
    if (!stage.RunUntil([] { return Game::IsReady(); }, 10)) throw std::runtime_error("the game doesn't begin");
}

int Bench::PicturesOfASecond(Engine::Stage& stage)
{
    int pictures = 0;
    for (int frame = 0; frame < 60; ++frame)
    {
        stage.Step();
        pictures += Engine::Drawing::Current().HasChanged();
    }
    return pictures;
}

static void SetGame(Data::GameData* game)
{
    Collection::AfterDeserialize(game);
    Collection::SetGameData(game);
}

void Bench::InstallIsland(const std::string& elements)
{
    Collection::Init();
    Collection::OpenHeap();
    Collection::SetCookBook(
        Collection::CreateCookBook("<content version='40' revision='1'>" + elements + "</content>", "<map/>", "<camp/>"));
    SetGame(Collection::CreateGameData());
}

void Bench::Install(const std::string& content, const std::string& save)
{
    Collection::SetCookBook(nullptr);
    Collection::SetGameData(nullptr);
    Collection::OpenHeap();
    Collection::SetCookBook(GameDataSerializer::Read<Data::CookBook>(content));
    Collection::IsNewGame = false;
    SetGame(save.empty() ? Collection::CreateGameData() : GameDataSerializer::Read<Data::GameData>(save));
}
