/*
 * Keeps a second count of the stocks from the changes that are announced, and holds it against
 * what the game has. Open takes over the first amounts; afterwards Book checks each change as it
 * comes, and Rush books a price and remembers the work it was paid for. Faults adds a comparison
 * of everything while the books are open, then hands over the lines gathered so far and forgets
 * them.
 */
#include "year/Books.h"

#include "content/records/Assignment.h"
#include "content/records/items/Item.h"
#include "content/records/items/ResourceId.h"
#include "content/records/places/Location.h"
#include "content/store/Collection.h"
#include "rules/shop/WorkRush.h"
#include "rules/work/Hourglass.h"

#include <cmath>
#include <fmt/format.h>
#include <utility>

namespace ThornwakeIsland
{

using Data::Collection;

// Stocks are made of floats, which lose a little with each change.
static float Crumbs(float stock)
{
    // A stock of 100 may be off by 0.011, one of 100000 by 1.01.
    return 0.01f + std::abs(stock) * 1e-5f;
}

Books::Books()
{
    Logic::ItemExtension::OnChange.Add(this, &Books::Book);
    WorkRush::OnFinish.Add(this, [this](const Data::Location* place, const Data::ItemModifier& price, bool) { Rush(place, price); });
}

void Books::Open(const Data::GameData& game)
{
    isOpen = true;
    stocks.clear();
    rushed.clear();
    for (const auto& [id, object] : game.Objects)
        if (auto* item = As<Data::Item>(object); item && item->Amount) stocks[id.Value()] = item->Amount->Current();
    last = "the start";
}

void Books::Close()
{
    isOpen = false;
}

std::string Books::Faults()
{
    if (isOpen) Compare(), CompareWork();
    return std::exchange(faults, {});
}

void Books::Book(const Logic::StockChange& change)
{
    if (!isOpen || !change.Item->Amount) return;
    const std::string id = change.Item->Id.Value();
    // An item not seen before starts from zero, so all that it has counts as applied.
    const float now = change.Item->Amount->Current(), before = std::exchange(stocks[id], now), applied = now - before;
    last = fmt::format("{} {} of {} for {} {}", id, change.Amount, before, change.Context, change.ContextId);
    const float crumbs = Crumbs(before);
    // Less than announced may arrive, as with a full store, but neither more nor the opposite. For
    // +10 on 95, a rise of 5 passes, while 12 or -3 is a fault.
    if (change.Amount > 0 ? applied < -crumbs || applied > change.Amount + crumbs : applied > crumbs || applied < change.Amount - crumbs)
        faults += fmt::format("{}: it has become {}\n", last, now);
    // A cost of 10 that took only 7 is a fault, since -7 is above -9.
    if (change.Amount < 0 && applied > change.Amount + 1) faults += fmt::format("{}: so much wasn't there\n", last);
    if (id == ResourceId::GEM) (applied > 0 ? Earned : Spent) += std::abs(applied);
}

void Books::Rush(const Data::Location* place, const Data::ItemModifier& price)
{
    Book({price.Item, price.Current, Logic::ResourceChangeType::Cost, "rush", place->Id.View()});
    if (!place->Assignment) return;
    Rushed now{place->Assignment->Start, Data::Hourglass::ProjectedNow()};
    // Works are told apart by their start, so paying again at the same place is fine once other
    // work has begun there.
    Rushed before = std::exchange(rushed[place->Id.Value()], now);
    if (before.Begun == now.Begun) faults += "twice paid: " + last + "\n";
}

void Books::CompareWork()
{
    constexpr double AMoment = 5; // seconds
    const DateTime now = Data::Hourglass::ProjectedNow();
    for (const auto& [id, work] : rushed)
    {
        auto* place = Collection::GetObject<Data::Location>(id);
        if (place && place->Assignment && place->Assignment->State == Data::AssignmentState::Working &&
            place->Assignment->Start == work.Begun && (now - work.Paid).TotalSeconds() > AMoment)
            faults += id + " was paid to be done, and isn't\n";
    }
}

void Books::Compare()
{
    for (const auto& [key, object] : Collection::GameData()->Objects)
    {
        auto* item = As<Data::Item>(object);
        if (!item || !item->Amount) continue;
        const float now = item->Amount->Current();
        auto [known, isNew] = stocks.emplace(key.Value(), now);
        if (now < -0.001f) faults += fmt::format("{} of {}\n", now, key.View());
        // A stock met for the first time is only taken down. The others are set to the present
        // amount below, so a silent change is reported once.
        if (!isNew && std::abs(now - known->second) > Crumbs(now))
            faults += fmt::format("{} went from {} to {} without a word, after {}\n", key.View(), known->second, now, last);
        known->second = now;
    }
}

}
