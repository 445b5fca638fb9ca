/*
 * Lays a store file and, when one is named, an earlier save into the data folder, starts the
 * program on what lies there, so that Leave has to come before Come, and saves by running the
 * stage until the callback has reported.
 */
#include "year/AnyIsland.h"

#include "app/Services.h"
#include "engine/device/Files.h"
#include "engine/draw/driver/Drawing.h"
#include "rules/shop/ShopManager.h"
#include "services/backend/SaveListeners.h"
#include "services/outside/Outside.h"
#include "shop/store/BillingManager.h"

#include <fstream>

namespace ThornwakeIsland
{

using namespace Engine;

AnyIsland::AnyIsland()
{
    Drawing::Current().IsBlind = true;
}

AnyIsland::~AnyIsland()
{
    // These belong to the whole process and would otherwise reach into the next test.
    BillingManager::Store = nullptr;
    ShopManager::HasStore = false;
    Outside::Reset();
}

void AnyIsland::Leave(const std::string& save)
{
    Files::WriteWhole(Files::Data() + "/store.json", R"({"stamps": 60, "day": 1})");
    if (save.empty()) return;
    std::ifstream file("tests/road/" + save + ".pb", std::ios::binary);
    Files::WriteWhole(Files::Data() + "/island/autosave/sg_1.pb", std::string{std::istreambuf_iterator<char>(file), {}});
}

std::string AnyIsland::Come()
{
    OpenServices("", "", "");
    return Start();
}

void AnyIsland::Save()
{
    bool isSaved = false;
    SaveListeners::Save({&saving, [&](const Result<Done>&) { isSaved = true; }});
    stage.RunUntil([&] { return isSaved; }, 10);
}

}
