#include "app/Services.h"

#include "engine/device/Clocks.h"
#include "services/outside/FolderBackend.h"
#include "services/outside/Outside.h"
#include "services/postcards/Postcards.h"
#include "services/reminders/DesktopReminders.h"

#include <memory>

namespace ThornwakeIsland
{

using namespace Engine;

void OpenServices(const std::string& cloud)
{
    static std::unique_ptr<FolderBackend> backend;
    backend = std::make_unique<FolderBackend>(cloud);
    Outside::Backend = backend.get();
    static Postcards postcards;
    Outside::Ads = &postcards;
    static DesktopReminders reminders;
    Outside::Reminders = &reminders;
    Clocks::SetNetworkSource([] { return Network::Local; }); // whom the game asks is here
}

}
