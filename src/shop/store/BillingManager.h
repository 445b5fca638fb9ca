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

    // Nothing has come of a purchase (false), and of which product; null when that isn't known. Nobody raises it with true: whoever
    // waits for goods listens to ShopManager::onBuy.
    Engine::Event<bool, const BillingProduct*> OnPurchase;

    // Joins the game with its store, once. If it can't be reached, again and again.
    void Init();
    bool IsInitialized() const { return isInitialized; }

    // Shows what the store shows. One at a time: nothing happens while another one is under way, or when there is nobody to ask.
    void Purchase(const std::string& sku);

    // A product as it is sold now; null when there is none of that name.
    const BillingProduct* GetProductWithSku(const std::string& sku);

    // Something that was paid for has been given: it goes into the cloud soon, and not only with the next half hour.
    void SaveInCloud() { Run(ForceCloudSave()); }

    // Whether what is sold can be handed over: there is a game, and whoever brings it knows the player and the goods.
    static bool CheckWait();

    // What the player has to spend there; none where it takes money.
    std::optional<int> Stamps() const;

    // Whether the player can pay for it before this time is over, with the stamps that come until then. Money, nobody counts.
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
