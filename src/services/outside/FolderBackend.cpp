/*
 * Plays the part of the server with local means: settings are worked out by the calendar, catalogs
 * come from the assets, cloud data goes through CloudFolder, and the inventory through GiftBox.
 * What is at hand is answered by Tell in the next frame; what touches files runs on another thread
 * through AnswerWith. The catalogs are filled once, in the constructor, and later calls only read
 * them.
 */
#include "services/outside/FolderBackend.h"

#include "content/reading/Json.h"
#include "engine/core/Random.h"
#include "engine/device/App.h"
#include "engine/device/Clocks.h"
#include "engine/device/Files.h"
#include "engine/draw/pictures/Assets.h"
#include "services/gifts/Gifts.h"
#include "services/outside/AnswerWith.h"
#include "services/outside/IAPCatalog.h"

#include <algorithm>

namespace ThornwakeIsland
{

using namespace Engine;

static constexpr const char* Postcards = "postcards"; // a catalog, and the place where they are shown

// Without a shared folder the game's own data folder is the place, and CloudFolder is told that it
// isn't shared. The gifts lie in the data folder either way.
FolderBackend::FolderBackend(const std::string& shared)
    : cloud(shared.empty() ? Files::Data() : shared, !shared.empty()), gifts(Files::Data() + "/gifts.json"),
      calendar(Assets::Text("content/calendar.json"))
{
    ReadCatalogs();
}

void FolderBackend::ReadCatalogs()
{
    for (const Data::Json& catalog : Data::Json::Read(Assets::Text("content/catalog.json")).Items())
        for (const Data::Json& entry : catalog.Items())
        {
            std::string id = entry["id"].AsText();
            catalogs[catalog.Name()].push_back({id, entry["data"].Write()});
            // Repeating an id by its weight lets ClaimAd draw from a plain list: weights 3 and 1
            // make four entries. An item without a weight should not count on being drawn.
            if (catalog.Name() == Postcards) enclosures.insert(enclosures.end(), size_t(entry["weight"].AsInt()), id);
        }

    // Whatever the store sells comes as a gift of its own.
    std::vector<CatalogItem>& products = catalogs[Gifts::Products];
    // A product that catalog.json describes under its store id keeps that data. Any other gets a
    // single command, "iap", with its sku.
    for (const BillingProduct& product : IAPCatalog().Products)
        if (!std::ranges::count(products, product.storeId, &CatalogItem::Id))
            products.push_back({product.storeId, Data::Json().Set("iap", Data::Json().Set("sku", product.sku)).Write()});
}

// ---- The player ----

void FolderBackend::Login(const LoginTicket&, Answer<PlayerProfile> answer)
{
    // Set at once, so IsLoggedIn is already true before the answer comes in the next frame.
    isLoggedIn = true;
    Profile(std::move(answer));
}

void FolderBackend::Profile(Answer<PlayerProfile> answer)
{
    Tell(std::move(answer), PlayerProfile{.Id = "folder"}); // nothing costs money here
}

void FolderBackend::Time(Answer<DateTime> answer)
{
    Tell(std::move(answer), Clocks::UtcNow());
}

void FolderBackend::TitleData(const std::vector<std::string>& keys, Answer<KeyTexts> answer)
{
    KeyTexts texts = calendar.At(Clocks::UtcNow());
    // Without keys everything is answered. A key that the calendar doesn't have is left out, and
    // is no failure.
    if (!keys.empty()) std::erase_if(texts, [&](auto& text) { return !std::ranges::count(keys, text.first); });
    Tell(std::move(answer), std::move(texts));
}

// ---- Cloud data ----

void FolderBackend::ReadData(const std::vector<std::string>& keys, Answer<KeyTexts> answer)
{
    // The work gets its own copy of the folder object, here and in the calls below, so the other
    // thread never reaches into this backend.
    AnswerWith(&Worker::RunErrand, std::move(answer), [cloud = cloud, keys] { return cloud.Read(keys); });
}

void FolderBackend::WriteData(DataUpdate update, Answer<Done> answer)
{
    AnswerWith(&Worker::RunErrand, std::move(answer), [cloud = cloud, update = std::move(update)] { return cloud.Write(update); });
}

// ---- Gifts ----

void FolderBackend::Catalog(const std::string& version, Answer<std::vector<CatalogItem>> answer)
{
    auto found = catalogs.find(version);
    // The product catalog is found even if the assets have none, because ReadCatalogs creates its
    // entry.
    if (found == catalogs.end())
        Tell(std::move(answer), Result<std::vector<CatalogItem>>::Failed("there is no catalog " + version));
    else
        Tell(std::move(answer), found->second);
}

void FolderBackend::Grant(const ItemInstance& item, Answer<Done> answer)
{
    AnswerWith(&Worker::Run, std::move(answer), [gifts = gifts, item] { return gifts.Put(item); });
}

void FolderBackend::Inventory(Answer<std::vector<ItemInstance>> answer)
{
    AnswerWith(&Worker::Run, std::move(answer), [gifts = gifts] { return gifts.Read(); });
}

void FolderBackend::Consume(const std::string& instance, Answer<Done> answer)
{
    AnswerWith(&Worker::Run, std::move(answer), [gifts = gifts, instance] { return gifts.Take(instance); });
}

void FolderBackend::AdPlacements(const std::string&, Answer<std::vector<AdPlacement>> answer)
{
    Tell(std::move(answer), std::vector{AdPlacement{.Id = Postcards, .Reward = "enclosure"}});
}

void FolderBackend::EndAd(const AdPlacement&, Answer<Done> answer)
{
    Tell(std::move(answer));
}

void FolderBackend::ClaimAd(const AdPlacement&, Answer<bool> answer)
{
    // This false is a value: the Result still tests as true, so callers have to look at what it
    // holds.
    if (enclosures.empty()) return Tell(std::move(answer), false);
    // The gift is drawn here, before the other thread starts, so the shared random numbers stay
    // with the caller's. Each claim has a new id, and the catalog's name goes along because Gifts
    // downloads by it.
    ItemInstance gift{App::NewId(), Random::Shared().OneOf(enclosures), Postcards};
    AnswerWith(&Worker::Run, std::move(answer),
               [gifts = gifts, gift]() -> Result<bool>
               {
                   // Put answers Done, so its success becomes true, and its error is handed on.
                   auto put = gifts.Put(gift);
                   return put ? Result<bool>(true) : Result<bool>::Failed(put.Error);
               });
}

}
