#pragma once

#include "shop/store/StampBook.h"
#include "shop/store/Store.h"

#include <functional>
#include <map>

namespace ThornwakeIsland
{

class FolderBackend;

// A store without money: Maud's counter, where parcels take stamps. What was paid for comes into the inventory of
// the player's own account. It is for editions in which nothing costs money, and mustn't be linked into others.
class DeskStore : public Store, public Engine::Trackable
{
public:
    explicit DeskStore(FolderBackend& account);

    void Connect(const IAPCatalog& catalog) override;
    const StoreProduct* Product(const std::string& sku) const override;
    void FetchOrders() override;
    void Purchase(const StoreProduct& product) override;
    void Confirm(const StoreOrder& order) override;
    std::optional<int> Stamps(Engine::TimeSpan later = {}) const override;

private:
    struct Parcel
    {
        StoreProduct Product;
        std::string Item; // in the catalog of gifts
    };

    void Pay(const StoreProduct& product);
    void Ask(std::function<Result<StampBook>()> work, std::function<void(const Result<StampBook>&)> then);

    FolderBackend& account;
    StampFile file;
    StampBook book; // as it was last written
    std::map<std::string, Parcel> parcels;
};

}
