/*
 * Turns what happens in the game into events and hands them to Outside::Events. Features call the
 * functions here, while stock changes, finished rushes and log lines arrive through the listeners
 * that Init adds. The game's own events go through SendEvent, which adds who plays and how far
 * they are; many are told a second time through CommonEvents. Before Init the event functions
 * return at once, and afterwards they still do so while no collector is there.
 */
#include "services/analytics/AnalyticsManager.h"

#include "content/records/game/CookBookVersion.h"
#include "content/records/game/World.h"
#include "content/records/items/Item.h"
#include "content/records/items/ResourceId.h"
#include "content/records/places/Location.h"
#include "content/store/Collection.h"
#include "engine/core/Log.h"
#include "engine/device/App.h"
#include "engine/device/Files.h"
#include "engine/device/Preferences.h"
#include "engine/device/Web.h"
#include "rules/helpers/BaseExtension.h"
#include "rules/helpers/ItemExtension.h"
#include "rules/installation/Installation.h"
#include "rules/settings/Addresses.h"
#include "rules/shop/WorkRush.h"
#include "rules/work/Hourglass.h"
#include "services/analytics/common/CommonEvents.h"
#include "services/outside/Outside.h"
#include "ui/game/Game.h"

#include <cmath>
#include <fmt/format.h>

namespace ThornwakeIsland::AnalyticsManager
{

using namespace Engine;
using Data::Collection;
using Data::Installation;
using Logic::ResourceChangeType;
namespace AllGames = CommonEvents; // events in the form that all games share

static bool isInitialized = false;

// SendEvent doesn't ask this itself, so whoever calls it must ask first.
static bool IsHeard()
{
    return isInitialized && Outside::Events->IsThere();
}

// ---- Who plays ----

Identifier GameId("gameId", "game"), BackendId("playfabId", "playfab"), SocialId("facebookId"), GameServicesAlias("gamecenterAlias"),
    PlatformGamesId("googlePlayGamesId");

// The same id again changes nothing. An empty one clears only the value in memory: the stored id
// stays, and Restore reads it back in the next run.
void Identifier::Set(std::string id)
{
    if (id == value) return;
    value = std::move(id);
    if (value.empty()) return;
    // Before Init the id is only kept and stored; Init then reports it through Restore.
    if (isInitialized && key) Outside::Events->SetKey(key, value);
    Preferences::Set(preference, value);
}

void Identifier::Restore()
{
    // An id that was set before Init wins over the stored one.
    if (value.empty()) value = Preferences::GetString(preference);
    if (key && !value.empty()) Outside::Events->SetKey(key, value);
}

// The id is made on the first call and stored, so that later calls and later runs read the same
// one back.
std::string DeviceId()
{
    constexpr const char* Key = "eventsId";
    if (!Preferences::Has(Key)) Preferences::Set(Key, App::NewId());
    return Preferences::GetString(Key);
}

// ---- Events ----

static std::string Number(double value)
{
    // Up to 15 significant digits without trailing zeros: 12.0 becomes "12", and 0.1 + 0.2 becomes
    // "0.3". From 1e15 on it is written with an exponent.
    return fmt::format("{:.15g}", value);
}

// The same words that AnalyticsEvent::Add writes for a bool.
static std::string Flag(bool value)
{
    return value ? "True" : "False";
}

// Answers 0 when the collection has no gem item.
static int Gems()
{
    const auto* gem = Collection::GetObject<Data::Item>(ResourceId::GEM);
    return gem ? Logic::ItemExtension::Available(gem) : 0;
}

// While the game isn't ready or is being saved, the key keeps its last value.
static void NoteGems()
{
    if (Game::IsReady() && !Game::IsSaving()) Outside::Events->SetKey("gems", std::to_string(Gems()));
}

// The fields are taken by value, so what is added here never reaches the caller's own list, such
// as PurchaseReport::Product.
static void SendEvent(const std::string& name, EventFields fields)
{
    fields.emplace_back("progress", std::to_string(Installation::Progress()));
    fields.emplace_back("playfab_id", BackendId.Get());
    fields.emplace_back("facebook_id", SocialId.Get());
    fields.emplace_back("gamecenter_alias", GameServicesAlias.Get());
    fields.emplace_back("gpg_username", PlatformGamesId.Get());
    fields.emplace_back("device_id", DeviceId());
    // The world and the game data are read only once they are loaded. Events sent earlier go out
    // without these three fields.
    if (Installation::IsGameDataLoaded())
    {
        const Data::World* world = Collection::World();
        using Logic::BaseExtension::IsActive;
        fields.emplace_back("version", std::to_string(Collection::GameData()->CookBookVersion->Version));
        fields.emplace_back("player_id", Collection::GameData()->UID.Value());
        fields.emplace_back("steam_engine", Flag(IsActive(world->SteamEngineAds) || IsActive(world->SteamEngineGems)));
    }
    fields.emplace_back("event_time", Data::Hourglass::ProjectedNow().Write("yyyy-dd-MM hh:mm:ss.ffffff"));
    // Comes before Send, so that the key is up to date when the event goes out.
    NoteGems();
    Outside::Events->Send(name, fields);
}

// A gem change is told as a currency change and then, like that of other items, as an economy
// transaction. A Cost of 3.7 gems gives a count of 3: GemsSpent gets 3, and the transaction has
// the type "cost" and a hard currency change of -3.
static void OnStockChange(const Logic::StockChange& change)
{
    if (!IsHeard()) return;
    // The sign is dropped because the type tells the direction. An amount below one becomes 0 and
    // makes no economy transaction.
    double count = std::trunc(std::abs(change.Amount));
    bool isGem = change.Item->Id == ResourceId::GEM, isCost = change.Type == ResourceChangeType::Cost;
    if (isGem && isCost) GemsSpent(change.Context, change.ContextId, count);
    if (isGem && !isCost)
        AllGames::CurrencyBalance::Gain("gems", int(count), Gems(), std::string(change.Context), std::string(change.ContextId));
    // A gem gained in the context "Labor" has already been told as a currency gain above; only its
    // transaction is left out.
    if (count == 0 || (change.Type == ResourceChangeType::Gain && change.Context == "Labor")) return;
    const char* type = isCost ? "cost" : change.Type == ResourceChangeType::Buy ? "buy" : "gain";
    EconomyTransaction(change.Context, change.ContextId, type, Number(count) + " " + change.Item->Id.Value(),
                       !isGem   ? 0
                       : isCost ? -count
                                : count,
                       change.Item->Amount ? std::trunc(change.Item->Amount->Current()) : 0);
}

// The price is rounded down with its sign, so -4.5 becomes -5: GemsSpent gets 5, while the
// transaction keeps -5. Whether the rush was on a card changes the labels and the ids, not the
// numbers.
static void OnRush(const Data::Location* place, const Data::ItemModifier& price, bool isOnCard)
{
    double gems = std::floor(price.Current);
    GemsSpent(isOnCard ? "Rush" : "rush", place->Id, std::abs(gems));
    EconomyTransaction("Rush Button", isOnCard ? place->Id : price.Item->Id, isOnCard ? "Buildings" : "pay",
                       Number(gems) + " resource_gem, + rush work on location", gems, Logic::ItemExtension::Available(price.Item));
}

void GemsSpent(std::string_view context, std::string_view contextId, double amount)
{
    if (!IsHeard()) return;
    SendEvent("gems_spent", {{"context", std::string(context)}, {"context_id", std::string(contextId)}, {"amount", Number(amount)}});
    // The shared form takes whole gems, so a fraction is cut off here, while the event above keeps
    // it.
    AllGames::CurrencyBalance::Sink("gems", int(amount), Gems(), std::string(context), std::string(contextId));
}

void EconomyTransaction(std::string_view context, std::string_view contextId, std::string_view type, std::string_view summary,
                        double hardCurrencyChange, double amount)
{
    // Summaries begin with the amount, so this drops changes of nothing, such as a rush for 0
    // gems. "10 resource_gem" passes, as it begins with a 1.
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
    // An empty context is sent as "Island" with generated "False"; a named one is sent as it is
    // with "True".
    SendEvent("story_start", {{"context", std::string(context.empty() ? "Island" : context)},
                              {"context_id", std::string(story)},
                              {"generated", Flag(!context.empty())}});
}

void StoryEnd(std::string_view context, std::string_view story, std::string_view outcome)
{
    if (!IsHeard()) return;
    constexpr const char* Farewell = "story_ship_leaves";
    // The outcome doesn't matter here. CommonAnalyticsProvider stores the mark, so it also holds
    // in later runs.
    if (story == Farewell) AllGames::SetFinished();
    SendEvent("story_end", {{"context", std::string(context.empty() ? "Island" : context)},
                            {"story_id", std::string(story)},
                            {"outcome", std::string(outcome)},
                            {"generated", Flag(!context.empty())}});
}

// Has no counterpart in the shared form, so this is the only event of a fight.
void FightEnd(const FightReport& fight)
{
    if (!IsHeard()) return;
    SendEvent("fight_end", {{"enemy_id", std::string(fight.Enemy)},
                            {"outcome", std::string(fight.Outcome)},
                            {"enemy_attack", Number(fight.EnemyAttack)},
                            {"enemy_health", Number(fight.EnemyHealth)},
                            {"enemy_hit_chance", Number(fight.EnemyHitChance)},
                            {"fighter_count", Number(fight.Fighters)},
                            {"total_survivor_count", Number(fight.Survivors)},
                            {"total_fighter_attack", Number(fight.FightersAttack)},
                            {"total_fighter_health", Number(fight.FightersHealth)},
                            {"fight_tier", Number(fight.Tier)},
                            {"fight_level", Number(fight.Level)}});
}

void GardenStart(std::string_view type, double level, double version)
{
    if (!IsHeard()) return;
    SendEvent("garden_start", {{"type", std::string(type)}, {"level_id", Number(level)}, {"garden version", Number(version)}});
    // The shared form asks one LevelAnalyticsProvider for the start and later for the duration, so
    // GardenStart belongs before its GardenEnd.
    AllGames::LevelEvents::OnLevelStarted(int(level), std::string(type));
}

void GardenEnd(const GardenReport& garden)
{
    if (!IsHeard()) return;
    SendEvent("garden_end", {{"type", std::string(garden.Type)},
                             {"level_id", Number(garden.Level)},
                             {"outcome", std::string(garden.Outcome)},
                             {"moves", Number(garden.Moves)},
                             {"moves_left", Number(garden.MovesLeft)},
                             {"moves_bought", Number(garden.MovesBought)},
                             {"bombs_bought", Number(garden.BombsBought)},
                             {"tiles_bought", Number(garden.TilesBought)},
                             {"garden version", Number(garden.Version)}});
    // Only the exact word "win" counts as won; other outcomes are told as "Lose" in the shared
    // form.
    AllGames::LevelEvents::OnLevelFinished(int(garden.Level), garden.Outcome == "win", std::string(garden.Type));
}

// Goes out in the shared form only, as TutorialSkipped does; the game's own event is sent when a
// step ends.
void TutorialStepBegins(std::string_view type, int step)
{
    if (IsHeard()) AllGames::Tutorial::Started(step, std::string(type));
}

void TutorialSkipped(std::string_view type, int step)
{
    if (IsHeard()) AllGames::Tutorial::Failed(step, std::string(type));
}

void TutorialStep(std::string_view type, std::string_view description, int step, bool isFinal)
{
    if (!IsHeard()) return;
    SendEvent("tutorial_step_ends", {{"type", std::string(type)},
                                     {"description", std::string(description)},
                                     {"step_number", std::to_string(step)},
                                     {"is_final", Flag(isFinal)}});
    AllGames::Tutorial::Completed(step, std::string(type));
}

// ---- Purchases ----

void PurchaseStart(const PurchaseReport& purchase)
{
    if (IsHeard()) AllGames::IapEvents::IapStarted(purchase.Sku, purchase.Context, Number(purchase.Value));
}

// A success is told three times: as the game's own event, in the shared form with the price as
// text and the order, and by TrackIAP with the price as a number and its currency.
void PurchaseEnd(const PurchaseReport& purchase, const std::string& order)
{
    if (!IsHeard()) return;
    SendEvent("purchase", purchase.Product);
    AllGames::IapEvents::IapSuccessful(purchase.Sku, purchase.Context, Number(purchase.Value), order);
    AllGames::IapEvents::TrackIAP(purchase.Currency, purchase.Value, purchase.Sku, purchase.Context);
}

void PurchaseFail(const PurchaseReport& purchase, const std::string& reason)
{
    if (!IsHeard()) return;
    SendEvent("purchase", purchase.Product);
    AllGames::IapEvents::IapFailed(purchase.Sku, purchase.Context, Number(purchase.Value), reason);
}

// ---- Failures ----

void LogException(const std::string& words)
{
    // Asks only whether Init has run, not whether a collector is there, unlike the events above.
    if (isInitialized) Outside::Events->Exception(words);
}

void LogCrash(const std::string& line)
{
    if (isInitialized) Outside::Events->Log(line);
}

void SendFailureReport(const std::string& message)
{
    // This line is of level Info, which OnLogLine doesn't pass on, so the message itself goes
    // nowhere from here.
    if (Addresses::ErrorReports.empty()) return Log::Info("what went wrong stands in the log, in " + Files::Data());
    Web::Post(Addresses::ErrorReports, {{"data", message}});
}

// Errors become exceptions of their own, while warnings are only lines that go along. Other levels
// are ignored.
static void OnLogLine(Log::Level level, const std::string& line)
{
    if (level == Log::Level::Error) LogException(line);
    if (level == Log::Level::Warning) LogCrash(line);
}

void Init()
{
    // Set first, because IsHeard tests it in the next step.
    isInitialized = true;
    if (IsHeard()) Outside::Events->SetKey("device", DeviceId());
    for (Identifier* id : {&BackendId, &GameId, &SocialId, &PlatformGamesId, &GameServicesAlias}) id->Restore();
    // Each listener is removed before it is added, so that a second Init doesn't make everything
    // be told twice.
    Log::Line.Remove(&OnLogLine);
    Log::Line.Add(&OnLogLine);
    WorkRush::OnFinish.Remove(&OnRush);
    WorkRush::OnFinish.Add(&OnRush);
    Logic::ItemExtension::OnChange.Remove(&OnStockChange);
    Logic::ItemExtension::OnChange.Add(&OnStockChange);
}

}
