#include "app/Services.h"

#include "engine/device/Clocks.h"
#include "island/postcards/Postcards.h"
#include "rules/shop/ShopManager.h"
#include "services/outside/EventFile.h"
#include "services/outside/FolderBackend.h"
#include "services/outside/FolderNetwork.h"
#include "services/outside/Outside.h"
#include "services/reminders/DesktopReminders.h"
#include "shop/store/BillingManager.h"
#include "shop/store/DeskStore.h"

#include <memory>

namespace ThornwakeIsland
{

using namespace Engine;

void OpenServices(const std::string& cloud, const std::string& friends, const std::string& events)
{
    static std::unique_ptr<FolderBackend> backend;
    backend = std::make_unique<FolderBackend>(cloud);
    Outside::Backend = backend.get();
    static std::unique_ptr<DeskStore> store;
    store = std::make_unique<DeskStore>(*backend);
    BillingManager::Store = store.get();
    ShopManager::HasStore = true;
    static Postcards postcards;
    Outside::Ads = &postcards;
    static std::unique_ptr<FolderNetwork> network;
    if (!friends.empty()) Outside::Friends = (network = std::make_unique<FolderNetwork>(friends)).get();
    if (network) Outside::Social = network.get();
    static std::unique_ptr<EventFile> eventFile;
    if (!events.empty()) eventFile = std::make_unique<EventFile>(events);
    if (eventFile) Outside::Events = eventFile.get();
    static DesktopReminders reminders;
    Outside::Reminders = &reminders;
    Clocks::SetNetworkSource([] { return Network::Local; }); // all services are on this device, so no network is needed
}

}
