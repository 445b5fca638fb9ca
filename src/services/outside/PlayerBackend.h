#pragma once

#include "engine/core/values/DateTime.h"
#include "services/outside/Answer.h"

#include <map>
#include <string>
#include <string_view>
#include <vector>

namespace ThornwakeIsland
{

using KeyTexts = std::map<std::string, std::string>;

// Who logs in: a device, or somebody with an account of the social network.
struct LoginTicket
{
    std::string DeviceId;
    std::string SocialToken; // if there is one, the device doesn't count
};

struct PlayerProfile
{
    std::string Id;
    int PurchasesInCents = 0; // of a dollar, all that were ever made
};

// A change of a player's data. It is made as a whole, or not at all.
struct DataUpdate
{
    KeyTexts Write;
    std::vector<std::string> Remove;

    // The save counter of the index that the update was built on, -1 for none. When another device has written since, the
    // answer is the failure Outdated. Unset: whatever is there.
    std::optional<int> BuiltOn;

    // What is believed to be there: the mark of each key's text. When another text lies where one is to be written, somebody else has
    // brought it, and the answer is the same failure. Unset: whatever is there.
    std::optional<KeyTexts> Known{};
    static std::string MarkOf(std::string_view text);

    static constexpr const char* Outdated = "outdated";
};

// What can be given to players. Its data is a JSON object of gift commands.
struct CatalogItem
{
    std::string Id;
    std::string Data;
};

// Something that a player was given, and that hasn't been consumed yet.
struct ItemInstance
{
    std::string Id;      // of this one piece
    std::string Item;    // what it is: the id of a catalog item
    std::string Catalog; // the version of the catalog that has it
};

struct AdPlacement
{
    std::string Id;
    std::string Reward;
};

// The player's account: remote texts, the time, cloud data and gifts. Before a login, only the login works.
class PlayerBackend
{
public:
    virtual ~PlayerBackend() = default;

    virtual bool IsThere() const { return true; } // false: there is no account at all, and nobody has to wait for one
    virtual bool IsLoggedIn() const = 0;
    virtual void Login(const LoginTicket& ticket, Answer<PlayerProfile> answer) = 0;
    virtual void Profile(Answer<PlayerProfile> answer) = 0;

    virtual void TitleData(const std::vector<std::string>& keys, Answer<KeyTexts> answer) = 0; // no keys: all
    virtual void Time(Answer<Engine::DateTime> answer) = 0;                                    // UTC

    virtual void ReadData(const std::vector<std::string>& keys, Answer<KeyTexts> answer) = 0; // no keys: all; what isn't there is left out
    virtual void WriteData(DataUpdate update, Answer<Done> answer) = 0;

    virtual void Catalog(const std::string& version, Answer<std::vector<CatalogItem>> answer) = 0;
    virtual void Inventory(Answer<std::vector<ItemInstance>> answer) = 0;
    virtual void Consume(const std::string& instance, Answer<Done> answer) = 0;

    // The reward for a watched ad comes into the inventory. ClaimAd answers whether there was one.
    virtual void AdPlacements(const std::string& app, Answer<std::vector<AdPlacement>> answer) = 0;
    virtual void EndAd(const AdPlacement& placement, Answer<Done> answer) = 0;
    virtual void ClaimAd(const AdPlacement& placement, Answer<bool> answer) = 0;
};

}
