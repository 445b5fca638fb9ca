#include "Playing.h"

#include "content/records/Amount.h"
#include "content/records/items/Item.h"
#include "content/store/Collection.h"
#include "engine/device/App.h"
#include "engine/device/Files.h"
#include "rules/helpers/ItemExtension.h"
#include "scenes/Register.h"
#include "shell/game/Game.h"

namespace ThornwakeIsland
{

using namespace Engine;

Playing::Playing()
{
    static bool once = (RegisterScenes(), true);
    EXPECT_TRUE(once);
}

std::string Playing::Start()
{
    stage.Load("Loader");
    stage.Step();
    std::string tip = stage.TextOf("progress");
    bool isReady = stage.RunUntil([] { return Game::IsReady(); }, 3);
    return isReady ? "" : stage.TextOf("progress");
}

void Playing::Quit()
{
    App::Quitting.Raise();
    stage.Restart();
}

int Playing::Stock(const std::string& item)
{
    return Logic::ItemExtension::Available(Data::Collection::GetObject<Data::Item>(item));
}

void Playing::SetStock(const std::string& item, float amount)
{
    Data::Collection::GetObject<Data::Item>(item)->Amount->RawCurrent = amount;
}

std::vector<std::string> Playing::Saves()
{
    std::vector<std::string> names;
    for (const FileInfo& file : Files::List(Files::Data() + "/island/autosave")) names.push_back(file.Name);
    return names;
}

}
