/*
 * Works through the player's inventory item by item: the item's commands run, its id goes into a
 * list in Collection, the game is saved, and only then is the backend told to consume it.
 * GetInventory starts the routine Unpack, which needs the product catalog first and then waits for
 * one Deliver after the other. Other catalogs are loaded when an item first needs them, and stay
 * in memory.
 */
#include "services/gifts/Gifts.h"

#include "content/reading/Json.h"
#include "content/store/Collection.h"
#include "engine/core/Log.h"
#include "services/backend/SaveListeners.h"
#include "services/gifts/GiftCommands.h"
#include "services/outside/Outside.h"
#include "ui/game/Game.h"

#include <algorithm>
#include <ranges>

namespace ThornwakeIsland
{

using namespace Engine;
using Data::Collection;
using Data::Json;

void Gifts::GetInventory()
{
    isAskedAgain = true;
    if (Outside::Backend->IsLoggedIn() && !unpacking.IsRunning()) home.Run(unpacking, Unpack());
}

const CatalogItem* Gifts::GetCatalogItem(const std::string& id) const
{
    auto found = catalog.find(id);
    return found == catalog.end() ? nullptr : &found->second;
}

Routine Gifts::Download(std::string version)
{
    Awaited<std::vector<CatalogItem>> items;
    Outside::Backend->Catalog(version, items);
    co_await Ended(items);
    if (!*items)
    {
        Outside::Events->Log("the catalog " + version + " can't be read: " + (*items).Error);
        co_return;
    }
    for (const CatalogItem& item : **items) catalog[item.Id] = item;
    // Reached only after a success, so after a failure the next Unpack tries this catalog again.
    if (version == Products) iapDownloaded = true;
}

Routine Gifts::Unpack()
{
    if (!iapDownloaded) co_await Download(Products);
    // The flag is cleared before the inventory is asked for: a call during this pass sets it anew
    // and brings another pass. Cleared afterwards, that call would be lost.
    while (iapDownloaded && std::exchange(isAskedAgain, false))
    {
        Awaited<std::vector<ItemInstance>> inventory;
        Outside::Backend->Inventory(inventory);
        co_await Ended(inventory);
        if (!*inventory) co_return;
        for (const ItemInstance& item : std::views::reverse(**inventory)) co_await Deliver(item);
    }
}

// ---- Once and no more ----

static constexpr const char* DeliveredItems = "deliveredItems"; // as a list, the newest last
static constexpr size_t Remembered = 50;

static std::vector<Json> Delivered()
{
    return Json::Read(Collection::TryGetString(DeliveredItems).value_or("[]").View()).Items();
}

static bool IsDelivered(const std::string& id)
{
    return std::ranges::any_of(Delivered(), [&](const Json& each) { return each.AsText() == id; });
}

static void Note(const std::string& id)
{
    std::vector<Json> ids = Delivered();
    ids.push_back(id);
    // The 51st id pushes out the first, which is the oldest.
    if (ids.size() > Remembered) ids.erase(ids.begin(), ids.end() - Remembered);
    Collection::TrySetString(DeliveredItems, Json(ids).Write());
}

// Answers whether all of it is given. Until then the game remembers how far that is.
bool Gifts::Give(const ItemInstance& item) const
{
    const CatalogItem* gift = GetCatalogItem(item.Item);
    if (!gift) return false;
    const std::string begun = "begunGift_" + item.Id;
    // If the second of three commands can't be given, 1 is stored, and the next try begins there
    // without repeating the first.
    std::optional<int> left = GiftCommands::ExecuteItem(*gift, Collection::TryGetInt(begun).value_or(0));
    if (left)
        Collection::TrySetInt(begun, *left);
    else
        Collection::TryRemoveInt(begun);
    return !left;
}

Routine Gifts::Deliver(ItemInstance item)
{
    // A failed download isn't checked here: Give then finds no catalog item and answers false,
    // which keeps the gift.
    if (!GetCatalogItem(item.Item)) co_await Download(item.Catalog);
    co_await Until(&Game::IsReady);
    if (!IsDelivered(item.Id))
    {
        if (!Give(item)) co_return Log::Warn("the gift " + item.Item + " can't be given now; it is kept");
        Note(item.Id);
    }
    Awaited<Done> saved;
    // An id that was noted earlier is saved too, since its note may still be waiting after a save
    // that failed.
    SaveListeners::Save(saved);
    co_await Ended(saved);
    if (!*saved) co_return; // the gift stays in the inventory until a game can be saved
    Awaited<Done> consumed;
    Outside::Backend->Consume(item.Id, consumed);
    co_await Ended(consumed);
    if (!*consumed) Log::Warn("the gift " + item.Id + " stays in the inventory: " + (*consumed).Error);
}

}
