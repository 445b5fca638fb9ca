/*
 * Turns each event into an object of JSON, with the fields beside the event's name, and appends it
 * to the file as one line. Advertisements and purchases are brought into the same form and go
 * through Send too.
 */
#include "services/outside/EventFile.h"

#include "content/reading/Json.h"

#include <fmt/format.h>

namespace ThornwakeIsland
{

void EventFile::Send(const std::string& name, const EventFields& fields)
{
    Data::Json line;
    line.Set("event", name);
    for (const auto& [key, value] : fields) line.Set(key, value);
    // The flush of endl keeps lines from waiting in the stream's buffer, where a crash would lose
    // them.
    file << line.Write() << std::endl;
}

void EventFile::TrackAd(const AdInfo& ad)
{
    Send("ad_revenue", {{"type", ad.Format},
                        {"provider", ad.Network},
                        {"unit", ad.Unit},
                        {"location", ad.Placement},
                        {"revenue", fmt::format("{}", ad.Revenue)}});
}

void EventFile::TrackPurchase(const std::string& store, const std::string& currency, float amount, const std::string& item,
                              const std::string& category)
{
    Send("purchase_revenue",
         {{"store", store}, {"currency", currency}, {"amount", fmt::format("{}", amount)}, {"item", item}, {"category", category}});
}

}
