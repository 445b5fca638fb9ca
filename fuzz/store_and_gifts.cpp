#include "engine/device/Files.h"
#include "engine/device/PretendDevice.h"
#include "game/Joining.h"
#include "rules/installation/Installation.h"
#include "rules/shop/ShopManager.h"
#include "services/gifts/GiftCommands.h"
#include "shop/store/StampBook.h"

using namespace ThornwakeIsland;
using namespace Engine;
using Data::Installation;

static void StartIsland()
{
    JoinGifts();
    Installation::Init();
    Installation::SetCookBook(Installation::CreateCookBook(R"(<content>
        <resource id='resource_food'><amount current='5' max='10'/></resource><resource id='resource_gem'><amount max='999'/></resource>
        <resource id='resource_essence'/><person id='adam'><energy current='50' max='100'/><skill type='build' current='2' max='4'/></person>
        <explore id='beach'/><forage id='palm'><amount max='1'/></forage>
        <shopItem id='gems' type='gem'><cost sku='gems.first'/><gain id='resource_gem' value='250'/></shopItem></content>)",
                                                           "<map/>", "<camp/>"));
    Installation::SetGameData(Installation::CreateGameData());
    ShopManager::Load();
}

// Whatever stands in the files of the store, and in the gifts that somebody sends: there are never more stamps than anybody can have, and
// the game plays on.
extern "C" int LLVMFuzzerTestOneInput(const char* bytes, size_t size)
{
    static PretendDevice device;
    std::string text(bytes, size);
    StampFile file(Files::Data() + "/store.json");
    Files::WriteWhole(Files::Data() + "/store.json", text);
    Files::Delete(Files::Data() + "/store.json.copy");
    Result<StampBook> book = file.Open(20'810);
    if (!book || book->stamps < 0 || book->stamps > StampBook::Most) __builtin_trap();
    if (file.Open(20'810)->ToText() != book->ToText()) __builtin_trap();

    StartIsland();
    GiftCommands::ExecuteItem({"gift", text});
    return 0;
}
