#pragma once

#include "services/outside/EventSink.h"

#include <map>
#include <string>
#include <vector>

namespace ThornwakeIsland
{

struct StoreProduct;

// Something that the store sells. The game knows it by its sku, which shop items, packs and gifts name; each store has an id of its
// own for it.
struct BillingProduct
{
    std::string title, sku;
    int gems = 0;       // how many a pack of gems holds, for statistics; what players get stands in the shop item
    float discount = 0; // as a fraction
    std::string storeId, otherStoreId;
    int type = 0;                          // consumable, as all are
    const StoreProduct* product = nullptr; // what the store says of it, once it was asked

    // What statistics are told of a purchase. One that failed brought no gems.
    EventFields GetAnalyticsField(bool success) const;
};

// All that is sold in stores.
struct IAPCatalog
{
    IAPCatalog();
    explicit IAPCatalog(std::vector<BillingProduct> products) : Products(std::move(products)) {}

    std::vector<BillingProduct> Products;

    std::map<std::string, BillingProduct> ToDictionary() const; // by sku; throws when two have the same
};

}
