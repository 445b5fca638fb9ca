#pragma once

#include "services/outside/EventSink.h"

#include <string>
#include <string_view>

// Tells whoever collects events what is paid and earned, which stories are told, and what goes wrong. While nobody collects any, nothing is
// worked out. Devices have an id of their own there, because the one that players log in with is nobody else's business.
namespace ThornwakeIsland::AnalyticsManager
{

void Init(); // from now on events and failures are told

// ---- Who plays ----

// The id by which one of the services knows the player. It is kept on the device, so that the next run
// knows it before anybody has logged in.
class Identifier
{
public:
    Identifier(const char* preference, const char* key = nullptr) : preference(preference), key(key) {}

    const std::string& Get() const { return value; }
    void Set(std::string id); // an empty id is forgotten with this run
    void Restore();

private:
    const char *preference, *key; // the key stands in reports of failures
    std::string value;
};
extern Identifier GameId, BackendId, SocialId, GameServicesAlias, PlatformGamesId;

std::string DeviceId();

// ---- What happens ----

void GemsSpent(std::string_view context, std::string_view contextId, double amount);
void EconomyTransaction(std::string_view context, std::string_view contextId, std::string_view type, std::string_view summary,
                        double hardCurrencyChange, double amount);

// The context is the feature that made the story up; empty for those of the island.
void StoryStart(std::string_view context, std::string_view story);
void StoryEnd(std::string_view context, std::string_view story, std::string_view outcome);

struct FightReport
{
    std::string_view Enemy, Outcome; // "win", "lose" or "escape"
    double EnemyAttack = 0, EnemyHealth = 0, EnemyHitChance = 0;
    double Fighters = 0, Survivors = 0; // who fought, and how many castaways there are
    double FightersAttack = 0, FightersHealth = 0;
    double Tier = 0, Level = 0;
};
void FightEnd(const FightReport& fight);

struct GardenReport
{
    std::string_view Type, Outcome;
    double Level = 0, Moves = 0, MovesLeft = 0;
    double MovesBought = 0, BombsBought = 0, TilesBought = 0;
    double Version = 0;
};
void GardenStart(std::string_view type, double level, double version);
void GardenEnd(const GardenReport& garden);

void TutorialStepBegins(std::string_view type, int step);
void TutorialStep(std::string_view type, std::string_view description, int step, bool isFinal); // the step has ended
void TutorialSkipped(std::string_view type, int step);                                          // the rest, from this step on

// Something is bought in the store. The value is its price, as a number in this currency.
struct PurchaseReport
{
    std::string Sku, Context, Currency;
    float Value = 0;
    EventFields Product; // what the catalog tells of it
};
void PurchaseStart(const PurchaseReport& purchase);
void PurchaseEnd(const PurchaseReport& purchase, const std::string& order);
void PurchaseFail(const PurchaseReport& purchase, const std::string& reason);

// ---- What goes wrong ----
// All errors and warnings of the log are passed on by themselves.

void LogException(const std::string& words); // an error after which the game goes on
void LogCrash(const std::string& line);      // a line for the report of the next failure

// Tells the developers that the game can't start, if Addresses::ErrorReports says where. Else it is only logged.
void SendFailureReport(const std::string& message);

}
