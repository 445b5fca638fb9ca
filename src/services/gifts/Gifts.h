#pragma once

#include "engine/core/Component.h"
#include "services/outside/PlayerBackend.h"

#include <map>
#include <string>

namespace ThornwakeIsland
{

// Unpacks what the player was given: purchases, what postcards enclose, help after a fault. Each gift is given once, whenever the
// program ends: it runs, its id is noted in the same game, and only when that game is on the disk the gift is taken from the inventory.
// One that is noted already is only taken.
class Gifts : public Engine::Trackable
{
public:
    static constexpr const char* Products = "IAP"; // the catalog of what the store sells

    explicit Gifts(Engine::Component& home) : home(home) {}

    // Unpacks all gifts in the inventory, the newest first. If it is called while that is under way, it looks once more afterwards. A gift
    // that can't be given now stays there until the next call.
    void GetInventory();

    bool IsIAPCatalogDownloaded() const { return iapDownloaded; }
    const CatalogItem* GetCatalogItem(const std::string& id) const; // null: not downloaded, or there is none

private:
    Engine::Routine Unpack();
    Engine::Routine Download(std::string version);
    Engine::Routine Deliver(ItemInstance item);
    bool Give(const ItemInstance& item) const;

    Engine::Component& home;
    std::map<std::string, CatalogItem> catalog; // by item
    bool iapDownloaded = false;
    bool isAskedAgain = false;
    Engine::RoutineHandle unpacking;
};

}
