#include "rules/shop/GemPrices.h"

#include "content/records/Assignment.h"
#include "content/records/items/Item.h"
#include "content/records/items/ResourceId.h"
#include "content/records/places/Build.h"
#include "content/store/Collection.h"
#include "engine/core/Maths.h"
#include "engine/core/Random.h"
#include "engine/core/Whole.h"
#include "rules/helpers/BaseExtension.h"
#include "rules/helpers/DurationExtension.h"
#include "rules/helpers/ItemExtension.h"
#include "rules/managers/BuildManager.h"
#include "rules/settings/GlobalSettings.h"
#include "rules/shop/ShopManager.h"

#include <algorithm>
#include <cmath>

// Prices in gems. All in single precision, one step after the other, rounded up at the end: that is what players know.
namespace ThornwakeIsland::ShopManager
{

namespace ItemExtension = Logic::ItemExtension;
using Engine::ToWhole;
using GlobalSettings::Category;
using GlobalSettings::GetValue;

namespace
{

struct Factor
{
    std::string_view Id;
    Category Setting;
};
constexpr Factor resourceFactors[] = {
    {ResourceId::FOOD, GlobalSettings::RESOURCE_FACTOR_FOOD},   {ResourceId::WOOD, GlobalSettings::RESOURCE_FACTOR_WOOD},
    {ResourceId::ROPE, GlobalSettings::RESOURCE_FACTOR_ROPE},   {ResourceId::STONE, GlobalSettings::RESOURCE_FACTOR_STONE},
    {ResourceId::METAL, GlobalSettings::RESOURCE_FACTOR_METAL}, {ResourceId::COAL, GlobalSettings::RESOURCE_FACTOR_COAL},
};

const Factor* FactorOf(const Data::Base* item)
{
    auto found = item ? std::ranges::find(resourceFactors, item->Id.View(), &Factor::Id) : std::end(resourceFactors);
    return found == std::end(resourceFactors) ? nullptr : found;
}

// Seven points on the way from few resources for few gems to many for many, with straight lines between them. Beyond the last
// point the last line goes on. Answers the value on the other axis.
float Convert(float value, Category from, Category to)
{
    constexpr int Lines = 6;
    auto at = [](Category axis, int point) { return float(GetValue(Category(axis + point))); };
    int line = 0;
    while (line < Lines - 1 && value > at(from, line + 1)) ++line;
    float start = at(from, line), length = at(from, line + 1) - start;
    float otherStart = at(to, line), otherLength = at(to, line + 1) - otherStart;
    // The same for both directions, but for the last digit: prices are rounded up, so it may decide about a gem.
    if (from == GlobalSettings::RESOURCE_RANGE_1) return otherStart + (value - start) / (length / otherLength);
    return otherStart + (value - start) * (otherLength / length);
}

float GemsFor(float amount, const Data::Base* resource)
{
    return std::ceil(Convert(amount, GlobalSettings::RESOURCE_RANGE_1, GlobalSettings::GEM_RANGE_1) / GetResourceWeight(resource));
}

Data::Item* Gem()
{
    return Data::Collection::GetObject<Data::Item>(ResourceId::GEM);
}

MissingItem GemLine(int required)
{
    return {.Item = Gem(), .Available = ItemExtension::Available(Gem()), .Required = required};
}

// What buys a missing line: gems, or what the shop takes for a part. None when nothing does.
std::optional<MissingItem> Requires(const MissingItem& line)
{
    if (Is<Data::Resource>(line.Item) && FactorOf(line.Item)) return CalculateCost(line);
    ShopCostGain* offer = Is<Data::Part>(line.Item) ? GetCostGainForObject(line.Item) : nullptr;
    if (!offer || !offer->CostItemModifier) return std::nullopt;
    MissingItem price = ItemExtension::ToMissingItem(*offer->CostItemModifier);
    price.Required = ToWhole(double(price.Required) * line.Required);
    return price;
}

// Settles one line of the list. What it is bought with comes behind it and is settled first, unless it is what the line
// itself helps to buy: parts can't be paid with each other in a circle.
void Settle(std::vector<MissingItem>& lines, size_t place, std::vector<const Data::Item*>& buying)
{
    if (lines[place].Required == 0)
    {
        lines.erase(lines.begin() + ptrdiff_t(place));
        return;
    }
    std::optional<MissingItem> price = Requires(lines[place]);
    if (!price || std::ranges::find(buying, price->Item) != buying.end()) return;
    lines[place].Converted = true;
    if (price->Item == Gem()) return; // CalculateSum counts them
    price->Apply();
    lines.push_back(*price);
    buying.push_back(price->Item);
    Settle(lines, lines.size() - 1, buying);
}

// Each second costs more the nearer it is to the end of the work. Only the last ones are free.
struct Band
{
    int From, Factor;
};
float PriceOfTime(int seconds, int scale, Band longest)
{
    const Band bands[] = {
        longest,
        {GetValue(GlobalSettings::RUSH_RANGE_2), GetValue(GlobalSettings::RUSH_FACTOR_2)},
        {GetValue(GlobalSettings::RUSH_RANGE_1), GetValue(GlobalSettings::RUSH_FACTOR_1)},
    };
    int64_t sum = 0, left = seconds;
    for (const Band& band : bands)
    {
        sum += std::max<int64_t>(left - band.From, 0) * band.Factor;
        left = std::min<int64_t>(left, band.From);
    }
    return 0 - std::ceil(float(sum * scale) / 6000);
}

constexpr int RushScale = 2;

int SecondsLeft(const Data::Location* location)
{
    bool isManned = location->Assignment && !location->Assignment->People.IsEmpty();
    TimeSpan left =
        isManned ? Logic::DurationExtension::ProjectedCountdown(location) : Logic::DurationExtension::ProjectedDuration(location);
    return ToWhole(left.TotalSeconds());
}

}

float GetResourceWeight(const Data::Base* resource)
{
    const Factor* factor = FactorOf(resource);
    return float(GetValue(factor ? factor->Setting : GlobalSettings::RESOURCE_FACTOR_FOOD)) / 100;
}

Data::ItemModifier Gems(float amount)
{
    Data::ItemModifier gems;
    gems.Item = Gem();
    gems.Current = amount;
    return gems;
}

float PartOfStore(const Data::Resource* resource, int percent)
{
    return resource->Amount->Max * float(percent) / 100 * GetResourceWeight(resource);
}

MissingItem CalculateCost(const MissingItem& line)
{
    return FactorOf(line.Item) ? GemLine(ToWhole(GemsFor(std::abs(float(line.Required)), line.Item))) : line;
}

Data::ItemModifier CalculateCost(const Data::ItemModifier& modifier)
{
    return FactorOf(modifier.Item) ? Gems(-GemsFor(std::abs(modifier.Current), modifier.Item)) : modifier;
}

float CalculateCost(float amount, const Data::Resource* resource)
{
    return -GemsFor(amount, resource);
}

int CalculateGain(float gems, const Data::Resource* resource)
{
    return ToWhole(std::floor(Convert(GetResourceWeight(resource) * gems, GlobalSettings::GEM_RANGE_1, GlobalSettings::RESOURCE_RANGE_1)));
}

std::vector<MissingItem> CalculateMissingItems(const std::vector<MissingItem>& costs)
{
    std::vector<MissingItem> lines;
    for (const MissingItem& cost : costs)
    {
        MissingItem& line = lines.emplace_back(MissingItem{.Item = cost.Item, .Available = cost.Available, .Required = cost.Required});
        line.Converted = line.Item == Gem();
        if (!line.Converted) line.Apply();
    }
    for (size_t place = lines.size(); place-- > 0;)
    {
        std::vector<const Data::Item*> buying = {lines[place].Item};
        Settle(lines, place, buying);
    }
    return lines;
}

MissingItem CalculateSum(const std::vector<MissingItem>& costs)
{
    int64_t gems = 0;
    for (const MissingItem& line : CalculateMissingItems(costs))
    {
        if (line.Item == Gem()) gems += line.Required;
        if (std::optional<MissingItem> price = Requires(line); price && price->Item == Gem()) gems += price->Required;
    }
    return GemLine(ToWhole(double(gems)));
}

float CalculateRushCost(int seconds, int scale)
{
    return PriceOfTime(seconds, scale, {GetValue(GlobalSettings::RUSH_RANGE_3), GetValue(GlobalSettings::RUSH_FACTOR_3)});
}

float CalculateRushCost(const Data::Location* location)
{
    if (!location) return 0;
    const float price = CalculateRushCost(SecondsLeft(location), RushScale);
    auto* build = As<Data::Build>(location); // one trip is never dearer than all that is left
    return build ? std::max(price, -float(GetCostOfTimeAndHp(build))) : price;
}

float CalculateHealCost(int seconds, int scale)
{
    return PriceOfTime(seconds, scale, {720, 5});
}

float CalculateHealCost(const Data::Location* location)
{
    return location ? CalculateHealCost(SecondsLeft(location), RushScale) : 0;
}

int GetCostOfTimeAndHp(const Data::Build* build)
{
    constexpr float Dearest = 35000;
    float least = float(GetValue(GlobalSettings::INSTANT_BUY_MIN)), most = float(GetValue(GlobalSettings::INSTANT_BUY_MAX));
    auto* manager = Logic::BuildManager::Instance();
    int level = build->Tier ? build->Tier->Level : 0, maxLevel = manager ? manager->GetMaxLevel(build) : 1;
    float height = level < 2 && maxLevel == 1 ? 0.3f : std::min(float(std::max(level, 1)) / float(maxLevel), 1.f);
    float divisor = std::max(std::ceil(least + (most - least) * height * height), 1.f); // the work of high levels counts less

    float left = (1 - Logic::BaseExtension::Progress(build->Amount)) * build->Amount->Max;
    float seconds = float(Logic::DurationExtension::Countdown(build->Duration).TotalSeconds());
    float cost =
        CalculateRushCost(ToWhole(std::ceil(left * seconds / divisor)), RushScale) * float(GetValue(GlobalSettings::INSTANT_BUY_FACTOR));
    return ToWhole(-std::floor(std::min(std::max(cost, -Dearest), -least)));
}

Data::ItemModifier* CalculateRefill(CostGain* pair, float percent)
{
    auto* offer = dynamic_cast<ShopCostGain*>(pair);
    if (!offer || !offer->GainItemModifier) return nullptr;
    UpdateCostGain(offer);
    return CalculateRefill(&*offer->GainItemModifier, percent);
}

Data::ItemModifier* CalculateRefill(Data::ItemModifier* modifier, float percent)
{
    const Data::Amount* stock = modifier->Item->Amount;
    modifier->Current = std::min(stock->Max * percent, stock->Max - stock->Current());
    return modifier;
}

Data::ItemModifier GenerateGems(int min, int max, int exponent)
{
    float least = float(std::max(min, 0)), most = std::max(float(max), least);
    float drawn = std::pow(Engine::Random::Shared().Value(), float(std::clamp(exponent, 0, 100)));
    return Gems(Engine::Round(drawn * (most - least) + least));
}

float RushCostDiminishingReturns(float value, float scale)
{
    if (value < 0) return -RushCostDiminishingReturns(-value, scale);
    return scale * (std::sqrt(8 * value / scale + 1) - 1) / 2;
}

}
