#include "support/Playing.h"

#include "content/reading/Json.h"
#include "content/records/items/Item.h"
#include "content/store/Collection.h"
#include "engine/device/Clocks.h"
#include "engine/device/Files.h"
#include "rules/helpers/LockExtension.h"
#include "rules/shop/ShopManager.h"
#include "services/backend/BackendConnection.h"
#include "services/outside/Outside.h"
#include "services/social/SocialManager.h"
#include "shop/store/BillingManager.h"
#include "shop/store/DeskStore.h"
#include "shop/store/StampSheet.h"
#include "support/FaultyBackend.h"

#include <gmock/gmock.h>
#include <limits>

using namespace ThornwakeIsland;
using namespace Engine;
using Data::Collection;
using Data::Json;

namespace
{

// Somebody who has saved stamps, and takes parcels of 250 gems for five each.
class Purchases : public Playing
{
protected:
    static constexpr const char* Parcel = "gems.first";
    static constexpr int Gems = 250, Price = 5;

    Purchases()
    {
        ShopManager::HasStore = true;
        Files::WriteWhole(StoreFile(), R"({"stamps": 300, "day": 1})");
    }
    ~Purchases() override
    {
        BillingManager::Store = nullptr;
        ShopManager::HasStore = false;
        Outside::Reset();
    }

    // As a new process finds it.
    void StartAnew()
    {
        Kill();
        store.reset();
        backend = std::make_unique<FaultyBackend>();
        store = std::make_unique<DeskStore>(backend->Folder);
        Outside::Backend = backend.get();
        BillingManager::Store = store.get();
        ASSERT_EQ(Start(), "");
    }

    // Taps the price, and says yes at the counter.
    void Buy(const char* sku = Parcel)
    {
        BillingManager::instance->Purchase(sku);
        ASSERT_TRUE(stage.RunUntil([] { return StampSheet::instance->IsShown(); }, 1));
        StampSheet::instance->OnYesClick();
    }

    static std::string StoreFile() { return Files::Data() + "/store.json"; }
    static size_t Entries(const std::string& file, const char* list)
    {
        std::string text;
        Files::Read(Files::Data() + "/" + file, text);
        Json json = Json::Read(text);
        return *list ? json[list].Items().size() : json.Items().size();
    }
    static bool HasOrder() { return Entries("store.json", "orders") > 0; }
    static bool HasItem() { return Entries("gifts.json", "") > 0; }
    static int Gold() { return Stock("resource_gem"); }

    // Everything that is open to the player, and how much there is of it.
    static std::string Belongings()
    {
        std::string all;
        for (const char* group : {"resource", "part", "person", "forage", "labor"})
            for (const Data::Base* object : Collection::GetGroup<Data::Base>(group))
                if (!Logic::LockExtension::IsLocked(object))
                    all += object->Id.Value() + " " + (Is<Data::Item>(object) ? std::to_string(Stock(object->Id.Value())) : "") + "\n";
        return all;
    }

    std::unique_ptr<FaultyBackend> backend;
    std::unique_ptr<DeskStore> store;
};

}

// The program ends after each step that the disk takes on the way from the counter to the player.
TEST_F(Purchases, ArriveOnceWhereverTheProgramEnds)
{
    std::set<std::string> endings;
    for (MemoryDisk::Loss loss : {MemoryDisk::Loss::Names, MemoryDisk::Loss::Bytes, MemoryDisk::Loss::Nothing})
        for (int steps = 1, taken = 1; taken >= steps - 1; ++steps)
        {
            StartAnew();
            stage.Run(1);
            int stamps = *store->Stamps(), gems = Gold(), before = stage.Disk().StepsTaken();
            stage.Disk().CutPowerAfter(steps);
            Buy();
            stage.Run(2.5);
            taken = stage.Disk().StepsTaken() - before; // fewer than it may: the cut comes too late
            stage.Disk().PowerUp(loss);
            std::string ending = std::string(HasOrder() ? "order " : "") + (HasItem() ? "item " : "");

            StartAnew();
            if (Gold() > gems) ending += "goods";
            endings.insert(ending);
            stage.Run(3);
            EXPECT_EQ(Gold() - gems, (stamps - *store->Stamps()) / Price * Gems) << "after step " << steps << ", with " << ending;
            EXPECT_FALSE(HasOrder() || HasItem()) << "after step " << steps;
            if (HasFailure()) return;
            stage.SetUtc(Clocks::UtcNow() + TimeSpan::FromDays(Price));
        }
    EXPECT_THAT(endings, testing::IsSupersetOf({"", "order ", "order item ", "item ", "item goods", "goods"}));
}

TEST_F(Purchases, WaitInTheInventoryUntilAGameCanBeSaved)
{
    StartAnew();
    stage.Run(1);
    int gems = Gold();
    Buy();
    ASSERT_TRUE(stage.RunUntil(&HasItem, 3));
    stage.Disk().Room = 0;
    stage.Run(5);
    EXPECT_EQ(Gold(), gems + Gems) << "it can be used already";
    EXPECT_TRUE(HasItem());
    StartAnew();
    stage.Disk().Room = std::numeric_limits<size_t>::max();
    EXPECT_EQ(Gold(), gems);
    stage.Run(3);
    EXPECT_EQ(Gold(), gems + Gems);
    EXPECT_FALSE(HasItem());
}

TEST_F(Purchases, AreMadeOneAtATimeAndOnlyWithEnoughStamps)
{
    StartAnew();
    stage.Run(1);
    int gems = Gold();
    BillingManager& billing = *BillingManager::instance;
    int failed = 0;
    Trackable listener;
    billing.OnPurchase.Add(&listener, [&](bool success, const BillingProduct*) { failed += !success; });

    billing.Purchase(Parcel); // two taps in one frame
    billing.Purchase(Parcel);
    stage.Run(0.5);
    billing.Purchase(Parcel);
    stage.Run(0.5);
    StampSheet::instance->OnYesClick();
    StampSheet::instance->OnYesClick();
    stage.Run(3);
    EXPECT_EQ(Gold(), gems + Gems);
    EXPECT_FALSE(StampSheet::instance->IsShown());
    EXPECT_EQ(*store->Stamps(), 295);

    Buy("gems.seventh"); // 300
    stage.Run(3);
    EXPECT_EQ(Gold(), gems + Gems) << "295 are too few, whatever the sheet may have shown";
    EXPECT_EQ(failed, 1);
    billing.Purchase("gems.of.the.crown");
    stage.Run(1);
    EXPECT_FALSE(StampSheet::instance->IsShown());
    EXPECT_EQ(*store->Stamps(), 295);
}

TEST_F(Purchases, SaveNothingWhileNothingIsBought)
{
    StartAnew();
    stage.Run(10);
    int before = stage.Disk().StepsTaken();
    for (int seconds = 0; seconds < 3600; ++seconds) stage.Step(1);
    EXPECT_EQ(stage.Disk().StepsTaken(), before);
}

// Whoever buys something has something, whatever it is.
TEST_F(Purchases, AllBringSomething)
{
    for (const BillingProduct& product : IAPCatalog().Products)
    {
        SCOPED_TRACE(product.sku);
        Kill();
        for (const std::string& save : Saves()) Files::Delete(Files::Data() + "/island/autosave/" + save);
        Files::WriteWhole(StoreFile(), R"({"stamps": 300, "day": 1})");
        StartAnew();
        stage.Run(1);
        std::string before = Belongings();
        Buy(product.sku.c_str());
        stage.Run(4);
        EXPECT_NE(Belongings(), before);
        EXPECT_EQ(*store->Stamps(), 300 - BillingManager::instance->GetProductWithSku(product.sku)->product->Stamps);
        EXPECT_FALSE(HasOrder() || HasItem());
    }
}

// What nobody can deliver now may be known to a later version.
TEST_F(Purchases, AreKeptWhenNobodySellsThem)
{
    Files::WriteWhole(StoreFile(), R"({"stamps": 3, "day": 1, "orders": [{"id": "a", "sku": "gems.of.the.crown"}]})");
    Files::WriteWhole(Files::Data() + "/gifts.json", R"([{"id": "b", "item": "crown", "catalog": "IAP"}])");
    StartAnew();
    stage.Run(4);
    EXPECT_TRUE(HasOrder());
    EXPECT_TRUE(HasItem());
    int gems = Gold();
    Buy();
    stage.Run(3);
    EXPECT_EQ(Gold(), gems + Gems) << "nobody else waits for them";
}
