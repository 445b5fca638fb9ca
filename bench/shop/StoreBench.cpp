#include "Measure.h"
#include "Played.h"

#include "content/records/items/Item.h"
#include "content/records/places/Build.h"
#include "content/store/Collection.h"
#include "engine/core/Stage.h"
#include "rules/shop/ShopManager.h"
#include "services/outside/IAPCatalog.h"

#include <stdexcept>

// Prices are asked for every frame, by each tile, card and answer that is open.
namespace ThornwakeIsland
{

using Data::Collection;

MEASURE(Prices)
{
    Engine::Stage stage;
    Bench::BeginGame(stage);

    std::vector<Logic::ShopCostGain*> tiles;
    for (const Data::ShopItem* item : ShopManager::ShopItems())
        if (tiles.size() < 30) tiles.push_back(ShopManager::Get(item));
    auto ask = [&]
    {
        for (Logic::ShopCostGain* tile : tiles)
        {
            tile->LastUpdate = -1; // another frame
            Bench::Keep(ShopManager::CanPay(tile));
        }
    };
    Bench::AtMost("whether 30 tiles can be paid", Bench::Milliseconds(ask), "ms", 0.002);
    Bench::AtMost("memory that asks for", Bench::Allocations(ask), "times", 0);

    std::vector<const Data::Base*> lines;
    for (const Data::Build* build : Collection::GetGroup<Data::Build>("build"))
        for (const Data::ItemAmount* line : build->Cost)
            if (line->Item) lines.push_back(line->Item);
    if (lines.empty()) throw std::runtime_error("nothing costs anything");
    auto look = [&]
    {
        for (size_t i = 0; i < 800; ++i) Bench::Keep(ShopManager::GetCostGainForObject(lines[i % lines.size()]));
    };
    Bench::AtMost("who sells what 200 buildings cost", Bench::Milliseconds(look), "ms", 0.1);
    Bench::AtMost("the catalog of the store", Bench::Milliseconds([] { Bench::Keep(IAPCatalog().ToDictionary()); }), "ms", 0.2);
}

}
