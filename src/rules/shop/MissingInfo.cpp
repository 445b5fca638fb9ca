#include "rules/shop/MissingInfo.h"

#include "content/records/items/Item.h"
#include "rules/helpers/ItemExtension.h"
#include "rules/shop/ShopManager.h"

#include <algorithm>
#include <fmt/format.h>
#include <limits>

namespace ThornwakeIsland
{

namespace ItemExtension = Logic::ItemExtension;

static int Together(int a, int b)
{
    return int(std::min<int64_t>(int64_t(a) + b, std::numeric_limits<int>::max()));
}

// One line for each item, where its first one stood.
static void Merge(std::vector<MissingItem>& lines)
{
    std::vector<MissingItem> merged;
    for (const MissingItem& line : lines)
    {
        auto same = std::ranges::find(merged, line.Item, &MissingItem::Item);
        if (same == merged.end())
            merged.push_back(line);
        else
            same->Required = Together(same->Required, line.Required);
    }
    lines = std::move(merged);
}

void MissingInfo::Calculate()
{
    if (GemsNow && !Cost.empty()) Cost.front().Required = GemsNow();
    Merge(Cost);
    CanBuy = true;
    for (MissingItem& line : Cost)
    {
        line.Available = ItemExtension::Available(line.Item);
        if (!ShopManager::GetCostGainForObject(line.Item) || ItemExtension::IsOverCap(line.Item, line.Required)) CanBuy = false;
    }
    Missing = ShopManager::CalculateMissingItems(Cost);
    Sum = ShopManager::CalculateSum(Cost);
    for (const MissingItem& line : Extra) Sum.Required = Together(Sum.Required, line.Required);
    CanPay = ShopManager::CanPay(Sum);
    BuyGems = !CanPay;
    CanBuy = CanBuy && std::ranges::all_of(Missing, &MissingItem::Converted);
}

bool MissingInfo::Follow()
{
    auto isStale = [](const MissingItem& line) { return line.Item && line.Available != ItemExtension::Available(line.Item); };
    bool hasChanged = std::ranges::any_of(Cost, isStale) || (!Cost.empty() && isStale(Sum));
    if (!hasChanged && (!GemsNow || GemsNow() == Cost.front().Required)) return false;
    Calculate();
    return true;
}

bool MissingInfo::IsOver() const
{
    return Missing.empty() || (IsWanted && !IsWanted()) || (GemsNow && Sum.Required == 0);
}

std::string MissingInfo::ToString() const
{
    auto word = [](bool value) { return value ? "True" : "False"; };
    std::string text = fmt::format("id: {}\ncan pay: {}\ncan buy: {}\nbuy gems: {}", Id.Value(), word(CanPay), word(CanBuy), word(BuyGems));
    auto append = [&](const char* title, const std::vector<MissingItem>& lines)
    {
        if (lines.empty()) return;
        text += fmt::format("\n\n{}:", title);
        for (const MissingItem& line : lines) text += "\n" + line.ToString();
    };
    append("costs", Cost);
    append("missing", Missing);
    return text + "\n\nsum:" + Sum.ToString();
}

}
