/*
 * Prices the rest of the work at a place in gems and, once asked, takes the gems and rushes the
 * work.
 */
#include "rules/shop/WorkRush.h"

#include "content/records/items/Item.h"
#include "content/records/places/Location.h"
#include "rules/Show.h"
#include "rules/helpers/BaseExtension.h"
#include "rules/shop/ShopManager.h"
#include "rules/work/Work.h"

namespace ThornwakeIsland::WorkRush
{

Engine::Event<const Data::Location*, const Data::ItemModifier&, bool> OnFinish;

std::optional<Data::ItemModifier> PriceOf(const Data::Location* place)
{
    if (!place) return std::nullopt;
    return ShopManager::Gems(ShopManager::CalculateRushCost(place));
}

// Doesn't ask whether the gems suffice, so the caller has to. Listeners of OnFinish run after
// payment and rush, but before the display is refreshed.
void Finish(Data::Location* place, const Data::ItemModifier& price, bool isOnCard)
{
    Data::ItemModifier gems = price;
    Logic::BaseExtension::Change(gems.Item->Amount, Logic::BaseExtension::Add(gems));
    Logic::Work::Rush(place);
    OnFinish.Raise(place, gems, isOnCard);
    Show::Places(Logic::DialOf(place));
    Show::Stocks();
}

}
