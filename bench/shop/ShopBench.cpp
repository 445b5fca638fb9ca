#include "Measure.h"
#include "Played.h"

#include "content/records/game/World.h"
#include "content/records/recipes/ShopItem.h"
#include "content/store/Collection.h"
#include "engine/core/Stage.h"
#include "rules/shop/ShopManager.h"
#include "shop/ShopView.h"
#include "ui/views/GameMember.h"

#include <fmt/format.h>

// All who are for hire stand there with their figures, and so does everything else that is sold.
namespace ThornwakeIsland
{

MEASURE(Shop)
{
    Engine::Stage stage;
    Bench::BeginGame(stage);
    ShopManager::HasStore = true;
    Data::Collection::World()->UseEssence = true;
    ShopView& shop = *GameMember::Find<ShopView>();
    auto open = [&]
    {
        shop.Open(Data::ShopItemType::Person);
        stage.Step();
    };
    double first = Bench::Once(open);
    int tiles = 0;
    for (const Data::ShopItem* item : ShopManager::ShopItems()) tiles += shop.Get(item) != nullptr;
    Bench::AtMost(fmt::format("opening the shop with its {} tiles for the first time", tiles), first, "ms", 40);
    auto again = [&]
    {
        shop.Unload();
        shop.Load();
        open();
    };
    Bench::AtMost("giving them all back, and opening it again", Bench::Milliseconds(again), "ms", 12);
    ShopManager::HasStore = false;
}

}
