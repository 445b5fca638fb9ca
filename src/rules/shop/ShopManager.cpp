/*
 * Keeps the shop's catalog and settles what is paid with it. Load pairs the cook book's shop items
 * with a price and a gain, and the finders search those pairs. UpdateCostGain works out from the
 * stocks whether a pair can be paid or its shortage bought, at most once a frame; TryToPay looks
 * at the stock itself before it takes a price. Pairs sold for real money only open the store, and
 * PayWithShopItems hands them out once they are paid. Both ways meet in PayInternal, which raises
 * onBuy.
 */
#include "rules/shop/ShopManager.h"

#include "content/records/items/Item.h"
#include "content/records/items/ResourceId.h"
#include "content/records/people/Person.h"
#include "content/records/places/Build.h"
#include "content/records/recipes/ShopItem.h"
#include "content/store/Collection.h"
#include "engine/core/Log.h"
#include "engine/core/Time.h"
#include "engine/draw/pictures/Sprites.h"
#include "rules/Show.h"
#include "rules/helpers/BaseExtension.h"
#include "rules/helpers/ItemExtension.h"
#include "rules/helpers/PersonExtension.h"
#include "rules/managers/LocationManager.h"
#include "rules/settings/GlobalSettings.h"
#include "rules/shop/MissingManager.h"
#include "rules/work/Work.h"

#include <algorithm>
#include <fmt/format.h>
#include <map>
#include <memory>

namespace ThornwakeIsland::ShopManager
{

namespace ItemExtension = Logic::ItemExtension;
using Data::Collection;
using Logic::PriceLine;
using Logic::ResourceChangeType;

Engine::Event<CostGain*> onBuy;

namespace
{

std::vector<Data::ShopItem*> shopItems;
// Owns the pairs. The pointers that Get, FindByGainId and GetCostGainForObject hand out end with
// the next Unload.
std::vector<std::unique_ptr<ShopCostGain>> catalog;

const Data::ItemModifier* ItemOf(const PriceLine& line)
{
    return std::get_if<Data::ItemModifier>(&line.Modifier);
}

// Whether the stock covers all lines together, as it is now.
bool IsCovered(const CostGain& pair)
{
    // Needs are added up per item, as two lines may ask for the same one: if each lacks 60 and the
    // stock is 100, each would pass alone, but 120 isn't covered. Energy and skill lines aren't
    // checked.
    std::map<const Data::Item*, int64_t> required;
    for (const PriceLine& line : pair.Cost)
        if (auto* modifier = ItemOf(line)) required[modifier->Item] += ItemExtension::Missing(*modifier);
    return std::ranges::all_of(required, [](const auto& each) { return each.second <= ItemExtension::Available(each.first); });
}

void Take(const PriceLine& line, Data::Base* origin, std::string_view context, std::string_view contextId)
{
    if (auto* modifier = ItemOf(line))
    {
        TryToPay(ItemExtension::ToMissingItem(*modifier), context, contextId);
        return;
    }
    for (Data::Base* object : line.People.Pick(origin))
    {
        auto* person = As<Data::Person>(object);
        if (!person) continue;
        if (auto* energy = std::get_if<Data::EnergyModifier>(&line.Modifier)) Logic::PersonExtension::Add(person, *energy);
        if (auto* skill = std::get_if<Data::SkillModifier>(&line.Modifier)) Logic::PersonExtension::Add(person, *skill);
    }
}

// Doesn't ask whether the price is covered: TryToPay has done that before, and a store purchase is
// paid already. Listeners of onBuy come last and find the price taken and the gain applied.
void PayInternal(CostGain* pair, std::string_view context = "Island", std::string_view contextId = "Island")
{
    for (const PriceLine& line : pair->Cost) Take(line, pair->Origin, context, contextId);
    pair->Gain.Apply(pair->Origin);
    onBuy.Raise(pair);
}

}

static void Unload()
{
    catalog.clear();
    shopItems.clear();
}

void Load()
{
    Unload();
    // Load runs again for each game, and removing the handler first keeps it from being registered
    // twice.
    Collection::OnBeforeLoaded.Remove(&Unload); // the items go with their game
    Collection::OnBeforeLoaded.Add(&Unload);
    shopItems = Collection::CookBook()->GetShopItems();
    for (Data::ShopItem* item : shopItems)
        Engine::Log::Guard("shop item " + item->Id.Value(), nullptr, [item] { catalog.push_back(std::make_unique<ShopCostGain>(item)); });
}

const std::vector<Data::ShopItem*>& ShopItems()
{
    return shopItems;
}

Data::ShopItem* Get(std::string_view id)
{
    auto found = std::ranges::find_if(catalog, [&](const auto& pair) { return pair->ShopItem->Id == id; });
    return found == catalog.end() ? nullptr : (*found)->ShopItem;
}

ShopCostGain* Get(const Data::ShopItem* item)
{
    auto found = std::ranges::find_if(catalog, [&](const auto& pair) { return pair->ShopItem == item; });
    if (found == catalog.end()) return nullptr;
    // Only this finder brings the pair up to date. With a pair from FindByGainId or
    // GetCostGainForObject, ask CanPay or CanBuy instead of reading its flags.
    UpdateCostGain(found->get());
    return found->get();
}

Data::ShopItem* GetBySku(std::string_view sku)
{
    auto found = std::ranges::find_if(catalog, [&](const auto& pair) { return pair->HasSKU() && pair->Sku == sku; });
    return found == catalog.end() ? nullptr : (*found)->ShopItem;
}

std::vector<ShopCostGain*> FindByGainId(const Data::Base* object)
{
    std::vector<ShopCostGain*> pairs;
    for (const auto& pair : catalog)
        if (object && pair->GainId == object->Id) pairs.push_back(pair.get());
    return pairs;
}

ShopCostGain* GetCostGainForObject(const Data::Base* object)
{
    auto found = std::ranges::find_if(catalog, [&](const auto& pair) { return object && pair->GainId == object->Id; });
    return found == catalog.end() ? nullptr : found->get();
}

ShopCostGain* GetClosestGemIAP(float gems)
{
    const std::vector<std::string>& hidden = GlobalSettings::ShopItemsHide();
    ShopCostGain* closest = nullptr;
    for (ShopCostGain* offer : FindByGainId(Collection::GetObject(ResourceId::GEM)))
    {
        if (std::ranges::find(hidden, offer->ShopItem->Id.Value()) != hidden.end()) continue;
        float given = offer->GainItemModifier->Current;
        // The gain has to be strictly greater: of offers with 50, 120 and 300 gems, a need of 100
        // finds 120, and a need of 120 finds 300. Of equal offers the first stays.
        if (given > gems && (!closest || given < closest->GainItemModifier->Current)) closest = offer;
    }
    return closest;
}

void UpdateCostGain(CostGain* pair)
{
    int64_t frame = int64_t(Engine::Time::Frame());
    // Within a frame the first answer stands, even if the stock changes after it, so TryToPay
    // relies on IsCovered and not on these flags.
    if (!pair || pair->LastUpdate == frame) return;
    pair->LastUpdate = frame;
    pair->CanPay = true;
    pair->CanBuy = false;
    // Each line is judged alone, without adding up lines for the same item as IsCovered does. A
    // pair without item lines ends as payable, with nothing to buy.
    for (const PriceLine& line : pair->Cost)
    {
        auto* modifier = ItemOf(line);
        if (!modifier) continue;
        MissingItem missing = ItemExtension::ToMissingItem(*modifier);
        pair->CanPay = pair->CanPay && CanPay(missing);
        if (!pair->CanPay) pair->CanBuy = CanBuy(missing) && !Is<Data::Key>(missing.Item); // behind the first short line, of the last one
    }
    if (pair->HasSKU()) pair->CanPay = true; // with real money
}

bool CanPay(const MissingItem& line)
{
    return line.Available >= line.Required;
}

bool CanPay(CostGain* pair)
{
    UpdateCostGain(pair);
    return pair && pair->CanPay;
}

bool CanBuy(const MissingItem& line)
{
    return line.Item && (line.Item->Id == ResourceId::GEM || GetCostGainForObject(line.Item));
}

bool CanBuy(CostGain* pair)
{
    UpdateCostGain(pair);
    return pair && pair->CanBuy;
}

bool TryToPay(const MissingItem& line, std::string_view context, std::string_view contextId)
{
    if (!line.Item || ItemExtension::Available(line.Item) < line.Required) return false;
    ItemExtension::Change(line.Item, {.Current = -float(line.Required)}, ResourceChangeType::Cost, context, contextId);
    return true;
}

bool TryToPay(MissingInfo& info, std::string_view context, std::string_view contextId)
{
    if (!info.CanPay || !info.CanBuy || info.BuyGems) return false;
    // All lines must be for sale before the gems are taken, so that no refund is needed halfway.
    if (!std::ranges::all_of(info.Missing, [](const MissingItem& line) { return CanBuy(line); })) return false;
    if (!TryToPay(info.Sum))
    {
        Engine::Log::Info("Can't pay for sum\n" + info.ToString());
        return false;
    }
    for (MissingItem& line : info.Missing) // a missing gem line was part of the sum and comes back here
    {
        ItemExtension::Change(line.Item, {.Current = float(line.Required)}, ResourceChangeType::Buy, context, contextId);
        line.Available += line.Required;
    }
    return true;
}

bool TryToPay(CostGain* pair, std::string_view context, std::string_view contextId)
{
    if (!pair) return false;
    if (pair->HasSKU())
    {
        // True means here only that the store was opened; price and gain are booked when the
        // purchase comes back through PayWithShopItems.
        Show::Store(pair->Sku.View());
        return true;
    }
    if (!IsCovered(*pair)) return false;
    PayInternal(pair, context, contextId);
    return true;
}

void PayWithShopItems(std::string_view sku)
{
    for (const auto& pair : catalog)
        if (pair->HasSKU() && pair->Sku == sku) PayInternal(pair.get());
}

void RemoveCost(CostGain* pair)
{
    pair->HasCost = false;
    pair->CostValue = pair->CostId = nullptr;
    // With no lines left IsCovered holds, so TryToPay gives the gain of a pair without a sku for
    // nothing.
    pair->Cost.clear();
    UpdateCostGain(pair);
}

std::shared_ptr<MissingInfo> GetInstantBuyFull(const Data::Build* build)
{
    auto* gem = Collection::GetObject<Data::Item>(ResourceId::GEM);
    return MissingManager::Buy(build, {{.Item = gem, .Available = ItemExtension::Available(gem), .Required = GetCostOfTimeAndHp(build)}});
}

// Takes no payment; the caller settles the price from GetInstantBuyFull first. Cost, parts and the
// building itself are filled before the work is cancelled, so listeners of OnBeforeWork find a
// finished building.
void BuyInstantly(Data::Build* build)
{
    for (Data::ItemAmount* line : build->Cost) ItemExtension::ChangeToFull(line);
    for (Data::ItemAmount* part : build->Parts) ItemExtension::ChangeToFull(part);
    ItemExtension::ChangeToFull(build->Amount);
    Logic::Work::Cancel(build);
    Logic::LocationManager<Data::Build>::OnBeforeWork.Raise(build, {}); // it was finished, by nobody
}

static Engine::Sprite* IconOf(const Logic::PriceModifier& modifier)
{
    if (std::holds_alternative<Data::EnergyModifier>(modifier)) return Collection::FindIcon("enT", Collection::Flavor);
    if (auto* item = std::get_if<Data::ItemModifier>(&modifier))
    {
        auto* part = As<Data::Part>(item->Item);
        return Collection::GetIcon(item->Item,
                                   part && part->Type == Data::PartType::Sock ? Collection::IconType::Group : Collection::IconType::Id);
    }
    // Only SkillModifier is left here; for a further kind in PriceModifier std::get would throw,
    // so it needs its own branch above.
    return Logic::SkillExtension::Icon(std::get<Data::SkillModifier>(modifier).Type);
}

std::string PriceTag::ToString() const
{
    return fmt::format("[PriceTag text={} value={} icon={}]", Caption.Value(), Value, Icon ? Icon->Name : "");
}

PriceTag GetPriceTag(Logic::PriceModifier& modifier)
{
    PriceTag tag;
    // Points into the modifier that was handed in, so a tag mustn't be used after its price line
    // is gone, for instance after RemoveCost.
    tag.Mod = std::visit([](const auto& each) -> const Data::Modifier* { return &each; }, modifier);
    tag.Icon = IconOf(modifier);
    auto* item = std::get_if<Data::ItemModifier>(&modifier);
    Data::Change change = item ? Logic::BaseExtension::Add(*item) : Logic::BaseExtension::Add(*tag.Mod);
    // Max steps in when Current is zero: a modifier that changes only Max by 5 shows 5, and one
    // with both at zero keeps an empty caption.
    tag.Value = !Logic::BaseExtension::IsEqual(change.Current, 0) ? change.Current : change.Max;
    if (!Logic::BaseExtension::IsEqual(tag.Value, 0)) tag.Caption = fmt::format("{}", tag.Value);
    return tag;
}

std::vector<PriceTag> GetPriceTags(CostGain* pair)
{
    std::vector<PriceTag> tags;
    for (PriceLine& line : pair->Cost)
        if (const Data::ItemModifier* item = ItemOf(line); !item || !Is<Data::Key>(item->Item)) tags.push_back(GetPriceTag(line.Modifier));
    return tags;
}

}
