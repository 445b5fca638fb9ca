#pragma once

#include "engine/core/Component.h"
#include "services/outside/IAPCatalog.h"
#include "shop/store/Store.h"

#include <optional>
#include <set>
#include <string>

namespace ThornwakeIsland
{

// Runs every purchase in the store, wherever the game sells something there. What was paid for waits until the game can take it,
// also over restarts, and then comes into the player's inventory, from where Gifts hands it to ShopManager::OnPurchase.
class BillingManager : public Engine::Component
{
public:
    static inline Engine::Ref<BillingManager> instance;

    // The device's store. The program puts it here before its first scene; null where nothing is sold.
    static inline ThornwakeIsland::Store* Store = nullptr;

    IAPCatalog Catalog;

    // Raised with false when a purchase has failed, and with its product, or null when that isn't
    // known. It is never raised with true: listen to ShopManager::onBuy for goods that have come.
    Engine::Event<bool, const BillingProduct*> OnPurchase;

    // Connects the game with its store, once. When that can't be reached, it tries again and again.
    void Init();
    bool IsInitialized() const { return isInitialized; }

    // Begins a purchase: the store asks the player in its own window. Does nothing while another
    // purchase is under way, or while store or backend can't be reached.
    void Purchase(const std::string& sku);

    // A product as it is sold now; null when there is none of that name.
    const BillingProduct* GetProductWithSku(const std::string& sku);

    // For goods that have been given: the game goes into the cloud soon, and not only with the next half hour.
    void SaveInCloud() { Run(ForceCloudSave()); }

    // Whether what is sold can be handed over: there is a game, and the backend knows the player and the catalog of gifts.
    static bool CheckWait();

    // The player's stamps; none in a store that takes money.
    std::optional<int> Stamps() const;

    // Whether the player can pay for it before this time is over, with the stamps that come until
    // then. Always true in a store that takes money.
    bool IsWithinReach(const std::string& sku, Engine::TimeSpan time);

    void OnCreate() override;
    void OnPause(bool isPaused) override;

private:
    void OnConnected();
    void OnDisconnected(const std::string& reason);
    Engine::Routine ConnectAgain();

    bool CanPurchase() const;
    void PurchaseInternal(const std::string& sku);
    void NewOnPurchasePending(const StoreOrder& order);
    void NewOnPurchaseFailed(const StoreOrder& order);

    Engine::Routine CompletePurchase(StoreOrder order);
    Engine::Routine WaitForConditions();
    static bool CheckWaitTutorial();
    Engine::Routine GetInventoryRepeatWithDelay(int count, float delay);
    Engine::Routine ForceCloudSave();

    std::map<std::string, BillingProduct> products; // by sku
    std::set<std::string> completing;               // orders that wait for the game
    bool isInitialized = false;
    bool isPurchasing = false; // from the tap until there is an order, or none
    Engine::RoutineHandle connecting;
};

}
