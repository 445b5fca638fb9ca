#include "shop/store/DeskStore.h"

#include "engine/core/Log.h"
#include "engine/device/App.h"
#include "engine/device/Clocks.h"
#include "engine/device/Files.h"
#include "services/gifts/Gifts.h"
#include "services/outside/AnswerWith.h"
#include "services/outside/FolderBackend.h"
#include "services/outside/IAPCatalog.h"
#include "shop/store/StampSheet.h"

#include <cstdlib>

namespace ThornwakeIsland
{

using namespace Engine;

DeskStore::DeskStore(FolderBackend& account) : account(account), file(Files::Data() + "/store.json") {}

static int Today(TimeSpan later = {})
{
    return int((Clocks::UtcNow() + later - UnixEpoch).Ticks / TimeSpan::PerDay);
}

// The code of a product names the tier of its price, "t05_disc". Only the heroes have none.
static int PriceOf(const BillingProduct& product)
{
    constexpr int StampsATier = 5; // a player who spends a stamp a day on finishing work still needs five weeks until the ship sails
    std::string code = product.storeId.substr(product.storeId.rfind('.') + 1);
    if (code.starts_with("t") && std::atoi(code.c_str() + 1) > 0) return std::atoi(code.c_str() + 1) * StampsATier;
    return (product.discount > 0 ? 15 : 30) * StampsATier;
}

void DeskStore::Ask(std::function<Result<StampBook>()> work, std::function<void(const Result<StampBook>&)> then)
{
    AnswerWith<StampBook>(&Worker::Run,
                          {this,
                           [this, then = std::move(then)](const Result<StampBook>& written)
                           {
                               if (written) book = *written;
                               then(written);
                           }},
                          std::move(work));
}

void DeskStore::Connect(const IAPCatalog& catalog)
{
    for (const BillingProduct& product : catalog.Products)
        parcels[product.sku] = {{.Id = product.sku, .Price = "", .Currency = "", .Stamps = PriceOf(product)}, product.storeId};
    Ask([file = file, today = Today()] { return file.Open(today); },
        [this](const Result<StampBook>& opened) { opened ? Connected.Raise() : Disconnected.Raise(opened.Error); });
}

const StoreProduct* DeskStore::Product(const std::string& sku) const
{
    auto found = parcels.find(sku);
    return found == parcels.end() ? nullptr : &found->second.Product;
}

std::optional<int> DeskStore::Stamps(TimeSpan later) const
{
    StampBook now{.stamps = book.stamps, .day = book.day, .earlier = book.earlier, .orders = {}};
    now.Count(Today(later));
    return now.stamps;
}

void DeskStore::FetchOrders()
{
    for (const StoreOrder& order : book.orders)
        Worker::Later(
            [self = Ref(this), order]
            {
                if (self) self->Pending.Raise(order);
            });
}

// ---- At the counter ----

void DeskStore::Purchase(const StoreProduct& product)
{
    auto answer = [self = Ref(this), product](bool isWanted)
    {
        if (!self) return;
        if (isWanted)
            self->Pay(product);
        else
            self->Failed.Raise({"", product.Id});
    };
    if (StampSheet* sheet = StampSheet::instance.Get())
        sheet->Show(product, *Stamps(), answer);
    else
        Worker::Later([answer] { answer(false); });
}

void DeskStore::Pay(const StoreProduct& product)
{
    StoreOrder order{App::NewId(), product.Id};
    Ask([file = file, order, stamps = product.Stamps, today = Today()] { return file.Pay(order, stamps, today); },
        [this, order](const Result<StampBook>& paid)
        {
            if (paid) return Pending.Raise(order);
            Log::Error("nothing was sold: " + paid.Error);
            Failed.Raise(order);
        });
}

// The parcel is sent before the order is closed. When the program ends between the two, the order is
// found open at the next start, and the same parcel is sent again: the player still gets only one.
void DeskStore::Confirm(const StoreOrder& order)
{
    auto parcel = parcels.find(order.Sku);
    if (parcel == parcels.end()) return Log::Error("there is no parcel for the order of " + order.Sku + "; it stays open");
    auto close = [this, order](const Result<Done>& sent)
    {
        if (!sent) return Log::Error("the parcel " + order.Sku + " can't be sent yet: " + sent.Error);
        Ask([file = file, order, today = Today()] { return file.Close(order.Id, today); },
            [](const Result<StampBook>& closed)
            {
                if (!closed) Log::Error("an order stays open: " + closed.Error);
            });
    };
    account.Grant({order.Id, parcel->second.Item, Gifts::Products}, {this, close});
}

}
