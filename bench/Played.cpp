#include "Played.h"

#include "engine/core/Stage.h"
#include "scenes/Register.h"
#include "shell/game/Game.h"

#include <stdexcept>

void Bench::BeginGame(Engine::Stage& stage)
{
    ThornwakeIsland::RegisterScenes();
    stage.Load("Loader");
    if (!stage.RunUntil([] { return ThornwakeIsland::Game::IsReady(); }, 10)) throw std::runtime_error("the game doesn't begin");
}
