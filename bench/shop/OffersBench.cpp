#include "Measure.h"
#include "Played.h"

#include "content/reading/Json.h"
#include "engine/core/Stage.h"
#include "rules/settings/GlobalSettings.h"
#include "shop/offers/ValuePackManager.h"

namespace ThornwakeIsland
{

MEASURE(Offers)
{
    Engine::Stage stage;
    Bench::BeginGame(stage);
    GlobalSettings::SetString("dailyRewardData", R"({"timestamp":20000,"start":1728000000000})");
    ValuePackManager& manager = *ValuePackManager::instance;
    Bench::AtMost("a look at what is offered now", Bench::Milliseconds([&] { manager.UpdateContent(); }), "ms", 0.2);
}

}
