#pragma once

#include "services/outside/Calendar.h"
#include "services/outside/CloudFolder.h"
#include "services/outside/GiftBox.h"

#include <map>
#include <string>
#include <vector>

namespace ThornwakeIsland
{

// An account without a server. Whoever plays on this device is its player: logging in, the time and the remote settings never
// fail. Cloud data lies in a folder, which several devices may share. What a device was given stays on that device.
class FolderBackend : public PlayerBackend
{
public:
    explicit FolderBackend(const std::string& shared = ""); // where the cloud data lies; empty: among the other files of the game

    // Puts an item into the inventory. When this is answered, the item is on the disk. The same one is only put in once.
    void Grant(const ItemInstance& item, Answer<Done> answer);

    bool IsLoggedIn() const override { return isLoggedIn; }
    void Login(const LoginTicket& ticket, Answer<PlayerProfile> answer) override;
    void Profile(Answer<PlayerProfile> answer) override;
    void TitleData(const std::vector<std::string>& keys, Answer<KeyTexts> answer) override;
    void Time(Answer<Engine::DateTime> answer) override;
    void ReadData(const std::vector<std::string>& keys, Answer<KeyTexts> answer) override;
    void WriteData(DataUpdate update, Answer<Done> answer) override;
    void Catalog(const std::string& version, Answer<std::vector<CatalogItem>> answer) override;
    void Inventory(Answer<std::vector<ItemInstance>> answer) override;
    void Consume(const std::string& instance, Answer<Done> answer) override;
    void AdPlacements(const std::string& app, Answer<std::vector<AdPlacement>> answer) override;
    void EndAd(const AdPlacement& placement, Answer<Done> answer) override;
    void ClaimAd(const AdPlacement& placement, Answer<bool> answer) override;

private:
    void ReadCatalogs();

    CloudFolder cloud;
    GiftBox gifts;
    Calendar calendar;
    std::map<std::string, std::vector<CatalogItem>> catalogs; // by version
    std::vector<std::string> enclosures;                      // what postcards may bring; an item of weight 3 three times
    bool isLoggedIn = false;
};

}
