#include "Measure.h"

#include "content/reading/Json.h"
#include "engine/core/Stage.h"
#include "rules/settings/GlobalSettings.h"
#include "scenes/Register.h"
#include "shell/game/Game.h"
#include "shop/offers/ValuePackManager.h"

#include <stdexcept>

namespace ThornwakeIsland
{

MEASURE(Offers)
{
    static bool once = (RegisterScenes(), true);
    Bench::Keep(once);
    Engine::Stage stage;
    stage.Load("Loader");
    if (!stage.RunUntil([] { return Game::IsReady(); }, 10)) throw std::runtime_error("the game doesn't begin");
    GlobalSettings::SetString("dailyRewardData", R"({"timestamp":20000,"start":1728000000000})");
    ValuePackManager& manager = *ValuePackManager::instance;
    Bench::AtMost("a look at what is offered now", Bench::Milliseconds([&] { manager.UpdateContent(); }), "ms", 0.2);
}

}
