#pragma once

#include "engine/core/Event.h"
#include "engine/core/values/DateTime.h"

#include <optional>
#include <string>

namespace ThornwakeIsland
{

struct IAPCatalog;

// What a store knows of a product.
struct StoreProduct
{
    std::string Id;    // its sku in the game's catalog
    std::string Price; // as players read it, "4.99", without the currency; empty where nothing costs money: the button says text 206 then
    std::string Currency; // "EUR"
    bool Available = true;
    int Stamps = 0;   // what it takes instead of money; the button shows them behind text 46088
    float Amount = 0; // the same price as a number, for analytics
};

struct StoreOrder
{
    std::string Id, Sku;
};

// An app store as the game sees it. An order stays pending, over restarts too, until the game confirms it. Nothing is raised
// inside a call.
class Store
{
public:
    virtual ~Store() = default;

    virtual void Connect(const IAPCatalog& catalog) = 0;                   // Connected, or Disconnected with the reason
    virtual const StoreProduct* Product(const std::string& sku) const = 0; // null: not known
    virtual void FetchOrders() = 0;                                        // Pending once for each open order
    virtual void Purchase(const StoreProduct& product) = 0;                // later Pending or Failed
    virtual void Confirm(const StoreOrder& order) = 0;                     // the order is delivered and not reported again

    // The player's stamps, now or after that time; none in a store that takes money.
    virtual std::optional<int> Stamps(Engine::TimeSpan /*later*/ = {}) const { return {}; }

    Engine::Event<> Connected;
    Engine::Event<const std::string&> Disconnected;
    Engine::Event<const StoreOrder&> Pending, Failed;
};

}
