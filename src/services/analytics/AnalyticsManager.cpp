#include "services/analytics/AnalyticsManager.h"

#include "content/records/game/CookBookVersion.h"
#include "content/records/game/World.h"
#include "content/records/items/Item.h"
#include "content/store/Collection.h"
#include "engine/device/App.h"
#include "engine/device/Preferences.h"
#include "rules/helpers/BaseExtension.h"
#include "rules/helpers/ItemExtension.h"
#include "rules/work/Hourglass.h"
#include "services/outside/Outside.h"

#include <cmath>
#include <fmt/format.h>

namespace ThornwakeIsland::AnalyticsManager
{

using namespace Engine;
using Data::Collection;
using Logic::ResourceChangeType;

static bool isInitialized = false;

static bool IsHeard()
{
    return isInitialized && Outside::Events->IsThere();
}

static std::string Number(double value)
{
    return fmt::format("{:.15g}", value);
}

static std::string Flag(bool value)
{
    return value ? "True" : "False";
}

static std::string DeviceId()
{
    constexpr const char* Key = "eventsId";
    if (!Preferences::Has(Key)) Preferences::Set(Key, App::NewId());
    return Preferences::GetString(Key);
}

static void SendEvent(const std::string& name, EventFields fields)
{
    fields.emplace_back("progress", std::to_string(Collection::Progress()));
    fields.emplace_back("device_id", DeviceId());
    if (Collection::IsGameDataLoaded)
    {
        const Data::World* world = Collection::World();
        using Logic::BaseExtension::IsActive;
        fields.emplace_back("version", std::to_string(Collection::GameData()->CookBookVersion->Version));
        fields.emplace_back("player_id", Collection::GameData()->UID.Value());
        fields.emplace_back("steam_engine", Flag(IsActive(world->SteamEngineAds) || IsActive(world->SteamEngineGems)));
    }
    fields.emplace_back("event_time", Data::Hourglass::ProjectedNow().Write("yyyy-dd-MM hh:mm:ss.ffffff"));
    Outside::Events->Send(name, fields);
}

static void OnStockChange(const Logic::StockChange& change)
{
    if (!IsHeard()) return;
    double count = std::trunc(std::abs(change.Amount));
    bool isGem = change.Item->Id == "resource_gem", isCost = change.Type == ResourceChangeType::Cost;
    if (isGem && isCost) GemsSpent(change.Context, change.ContextId, count);
    if (count == 0 || (change.Type == ResourceChangeType::Gain && change.Context == "Labor")) return;
    const char* type = isCost ? "cost" : change.Type == ResourceChangeType::Buy ? "buy" : "gain";
    EconomyTransaction(change.Context, change.ContextId, type, Number(count) + " " + change.Item->Id.Value(),
                       !isGem   ? 0
                       : isCost ? -count
                                : count,
                       change.Item->Amount ? std::trunc(change.Item->Amount->Current()) : 0);
}

void Init()
{
    isInitialized = true;
    Logic::ItemExtension::OnChange.Remove(&OnStockChange);
    Logic::ItemExtension::OnChange.Add(&OnStockChange);
}

void GemsSpent(std::string_view context, std::string_view contextId, double amount)
{
    if (!IsHeard()) return;
    SendEvent("gems_spent", {{"context", std::string(context)}, {"context_id", std::string(contextId)}, {"amount", Number(amount)}});
}

void EconomyTransaction(std::string_view context, std::string_view contextId, std::string_view type, std::string_view summary,
                        double hardCurrencyChange, double amount)
{
    if (!IsHeard() || summary.starts_with("0 resource_")) return;
    SendEvent("economy_transactions", {{"context", std::string(context)},
                                       {"context_id", std::string(contextId)},
                                       {"type", std::string(type)},
                                       {"resource_summary", std::string(summary)},
                                       {"hard_currency_change", Number(hardCurrencyChange)},
                                       {"amount", Number(amount)}});
}

void StoryStart(std::string_view context, std::string_view story)
{
    if (!IsHeard()) return;
    SendEvent("story_start", {{"context", std::string(context.empty() ? "Island" : context)},
                              {"context_id", std::string(story)},
                              {"generated", Flag(!context.empty())}});
}

void StoryEnd(std::string_view context, std::string_view story, std::string_view outcome)
{
    if (!IsHeard()) return;
    SendEvent("story_end", {{"context", std::string(context.empty() ? "Island" : context)},
                            {"story_id", std::string(story)},
                            {"outcome", std::string(outcome)},
                            {"generated", Flag(!context.empty())}});
}

}
