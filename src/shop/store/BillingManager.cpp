/*
 * Connects the game to a store, starts purchases and completes orders that were paid. Init fills
 * the products and connects; when the connection is lost, a routine tries again after a pause, and
 * each new connection fetches the orders. Purchase first asks the backend for the time, then
 * PurchaseInternal hands over to the store, whose Pending or Failed event brings the outcome. The
 * flag isPurchasing holds off a second purchase meanwhile, and completing holds the ids of orders
 * whose routine has not finished with them.
 */
#include "shop/store/BillingManager.h"

#include "content/language/Localization.h"
#include "content/store/Collection.h"
#include "engine/core/Log.h"
#include "rules/installation/Installation.h"
#include "rules/shop/MissingManager.h"
#include "rules/work/Hourglass.h"
#include "services/analytics/AnalyticsManager.h"
#include "services/backend/BackendConnection.h"
#include "services/outside/Outside.h"
#include "services/social/SocialConnection.h"
#include "services/social/SocialManager.h"
#include "shell/DataLoader.h"
#include "ui/game/Game.h"
#include "ui/messages/ToastView.h"

#include <fmt/format.h>

namespace ThornwakeIsland
{

using namespace Engine;
using Data::Collection;
using Data::Installation;

void BillingManager::OnCreate()
{
    instance = this;
    DataLoader::OnServicesReady.Add(this, &BillingManager::Init);
    // Without a store OnConnected is not subscribed, and the methods that can be reached check the
    // pointer or need isInitialized.
    if (!Store) return;
    Store->Connected.Add(this, &BillingManager::OnConnected);
    Store->Disconnected.Add(this, &BillingManager::OnDisconnected);
    Store->Pending.Add(this, &BillingManager::NewOnPurchasePending);
    Store->Failed.Add(this, &BillingManager::NewOnPurchaseFailed);
}

// ---- The store ----

void BillingManager::Init()
{
    // Nothing is left to do once connected, and while ConnectAgain runs it will make the
    // connection itself.
    if (isInitialized || connecting.IsRunning()) return;
    products = Catalog.ToDictionary();
    if (Store) Store->Connect(Catalog);
}

void BillingManager::OnConnected()
{
    isInitialized = true;
    Log::Info("Store initialized");
    Store->FetchOrders();
}

void BillingManager::OnDisconnected(const std::string& reason)
{
    Log::Warn("Store disconnected: " + reason);
    // A purchase under way may get no answer now; with the flag still set, Purchase would turn
    // down every later one.
    isInitialized = isPurchasing = false;
    // Further disconnects during the pause share the one retry that is already running.
    if (!connecting.IsRunning()) Run(connecting, ConnectAgain());
}

Routine BillingManager::ConnectAgain()
{
    constexpr float Pause = 30;
    co_await Wait(Pause);
    co_await Until(&Data::Hourglass::CanCheck);
    Store->Connect(Catalog);
}

void BillingManager::OnPause(bool isPaused)
{
    if (!isPaused && isInitialized) Store->FetchOrders(); // the player may have paid outside the game
}

const BillingProduct* BillingManager::GetProductWithSku(const std::string& sku)
{
    if (sku.empty()) return nullptr;
    auto found = products.find(sku);
    if (found == products.end())
    {
        Log::Warn(fmt::format("no package with the SKU {} is not available", sku));
        return nullptr;
    }
    // The details of the store are looked up at each call, since they can arrive or change after
    // products was filled. They may be null, so callers have to check the result and also its
    // product.
    found->second.product = Store ? Store->Product(sku) : nullptr;
    return &found->second;
}

std::optional<int> BillingManager::Stamps() const
{
    return Store ? Store->Stamps() : std::nullopt;
}

bool BillingManager::IsWithinReach(const std::string& sku, TimeSpan time)
{
    // What is not known counts as within reach: no store, no stamps, or no such product. With 250
    // stamps, a price of 250 is within reach and one of 300 is not.
    std::optional<int> stamps = Store ? Store->Stamps(time - TimeSpan::FromSeconds(1)) : std::nullopt;
    const BillingProduct* product = stamps ? GetProductWithSku(sku) : nullptr;
    return !product || !product->product || product->product->Stamps <= *stamps;
}

// ---- Buying ----

// What analytics is told of a purchase.
static AnalyticsManager::PurchaseReport ReportOf(const std::string& sku, bool success = false)
{
    const BillingProduct* product = BillingManager::instance->GetProductWithSku(sku);
    const StoreProduct* sold = product ? product->product : nullptr;
    AnalyticsManager::PurchaseReport report{.Sku = sku, .Context = "Store", .Currency = "", .Product = {}};
    if (product) report.Product = product->GetAnalyticsField(success);
    // A price in stamps goes before one in money: 120 stamps are reported as 120 of the currency
    // stamps, while 0 stamps means that Currency and Amount are used.
    if (sold) report.Currency = sold->Stamps ? "stamps" : sold->Currency;
    if (sold) report.Value = sold->Stamps ? float(sold->Stamps) : sold->Amount;
    return report;
}

// A purchase only begins when the goods can arrive.
bool BillingManager::CanPurchase() const
{
    auto* backend = SocialManager::GetConnection<BackendConnection>();
    auto* social = SocialManager::GetConnection<SocialConnection>();
    // The social connection has to exist, but it must be logged in only if it should be connected.
    return isInitialized && backend && backend->IsLoggedIn() && social && (social->IsLoggedIn() || !social->ShouldBeConnected());
}

void BillingManager::Purchase(const std::string& sku)
{
    if (isPurchasing) return;
    if (!CanPurchase()) return MissingManager::ForgetPurchase();
    isPurchasing = true;
    // Only whether an answer comes matters here, not the time itself: it shows that the backend
    // can be reached before any money is spent. The flag covers this wait, is cleared by the
    // answer, and is set again in PurchaseInternal if the purchase goes on.
    Outside::Backend->Time({this, [this, sku](const Result<DateTime>& time)
                            {
                                isPurchasing = false;
                                time ? PurchaseInternal(sku) : MissingManager::ForgetPurchase();
                            }});
}

void BillingManager::PurchaseInternal(const std::string& sku)
{
    const BillingProduct* product = GetProductWithSku(sku);
    if (!product || !product->product || !product->product->Available) return MissingManager::ForgetPurchase();
    // Set before the store is called, so that an outcome raised during that call clears the flag
    // for good.
    isPurchasing = true;
    AnalyticsManager::PurchaseStart(ReportOf(sku));
    Store->Purchase(*product->product);
}

void BillingManager::NewOnPurchaseFailed(const StoreOrder& order)
{
    isPurchasing = false;
    MissingManager::ForgetPurchase();
    // A failed order without an id is reported as cancelled, one with an id as refused.
    AnalyticsManager::PurchaseFail(ReportOf(order.Sku), order.Id.empty() ? "cancelled" : "refused");
    OnPurchase.Raise(false, GetProductWithSku(order.Sku));
}

// ---- What was paid for ----

void BillingManager::NewOnPurchasePending(const StoreOrder& order)
{
    isPurchasing = false;
    // An order can be reported again while its routine still waits, for instance after another
    // fetch. The insert fails for an id already in the set, so no second routine starts for it.
    if (completing.insert(order.Id).second) Run(CompletePurchase(order));
}

// Takes the order by value, because the routine goes on after the event that brought it has
// returned.
Routine BillingManager::CompletePurchase(StoreOrder order)
{
    co_await WaitForConditions();
    Collection::SetIsPayingUser(true);
    Game::ScheduleAutoSave();
    // Confirmed only after the wait, so an order whose routine is cut short before this point is
    // still unconfirmed.
    Store->Confirm(order);
    AnalyticsManager::PurchaseEnd(ReportOf(order.Sku, true), order.Id);
    // Released only after Confirm; any earlier, a repeated report could start the same order
    // twice.
    completing.erase(order.Id);
    co_await GetInventoryRepeatWithDelay(2, 1);
}

bool BillingManager::CheckWait()
{
    auto* backend = SocialManager::GetConnection<BackendConnection>();
    return Game::IsReady() && backend && backend->IsLoggedIn() && backend->IsIAPCatalogDownloaded();
}

bool BillingManager::CheckWaitTutorial()
{
    return Game::IsReady() && Installation::IsGameDataLoaded() && !Game::IsTutorialActive();
}

Routine BillingManager::WaitForConditions()
{
    constexpr int AfterTheTutorial = 699;
    co_await Until(&CheckWait);
    // The toast appears only if the tutorial or the loading of game data really holds the order
    // up.
    if (!CheckWaitTutorial())
    {
        ToastView::AddToastMessage("<#E04349>" + Localization::Get(AfterTheTutorial) + "</color>", 5, true);
        co_await Until(&CheckWaitTutorial);
    }
    // The login or the game may have been lost during the tutorial, so the first conditions have
    // to hold once more.
    co_await Until(&CheckWait);
}

// Asks several times: the goods may take a moment to get there.
Routine BillingManager::GetInventoryRepeatWithDelay(int count, float delay)
{
    for (; count > 0; --count)
    {
        // With a count of 2 and a delay of 1, it asks at once and again a second later, then waits
        // one more second. A turn without a backend connection is used up without asking.
        if (auto* backend = SocialManager::GetConnection<BackendConnection>()) backend->GetInventory();
        co_await Wait(delay);
    }
}

Routine BillingManager::ForceCloudSave()
{
    co_await Wait(5);
    // Without a backend connection only the autosave is scheduled.
    if (auto* backend = SocialManager::GetConnection<BackendConnection>()) backend->ForceSaveGame();
    Game::ScheduleAutoSave();
}

}
