#include "settings/IssueReport.h"

#include "content/language/Localization.h"
#include "engine/device/App.h"
#include "engine/device/Web.h"
#include "rules/settings/Addresses.h"
#include "services/analytics/AnalyticsManager.h"
#include "story/StoryManager.h"

#include <utility>

namespace ThornwakeIsland::IssueReport
{

using Engine::App;

std::string Address()
{
    const std::string device = AnalyticsManager::DeviceId();
    const std::pair<const char*, std::string> facts[] = {
        {"PlayerId", device.empty() ? "N/A" : device},
        {"Game Id", AnalyticsManager::GameId.Get()},
        {"Game version", App::Version()},
        {"Current story", StoryManager::LastStoryId()},
        {"Client OS", App::SystemName()},
        {"Device Name", App::DeviceName()},
        {"Device Model", App::DeviceModel()},
        {"Language", Localization::CurrentCode()},
        {"Playfab Id", AnalyticsManager::BackendId.Get()},
        {"Game Center Alias", AnalyticsManager::GameServicesAlias.Get()},
        {"Google Play Games", AnalyticsManager::PlatformGamesId.Get()},
    };
    std::string body = "Debug Information\n";
    for (const auto& [name, value] : facts)
        if (!value.empty()) body += std::string(name) + ": " + value + "\n";
    body += "\n\nPlease describe what went wrong. Thank you!";
    return std::string("mailto:") + Addresses::SupportMail +
           "?subject=Thornwake%20Island%20Issue%20Report&body=" + Engine::Web::Escape(body);
}

}
