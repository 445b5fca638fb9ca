#include "rules/events/XmasRewards.h"

#include "content/reading/Json.h"
#include "content/records/recipes/ShopItem.h"
#include "content/store/Collection.h"
#include "engine/core/Random.h"
#include "engine/core/Whole.h"
#include "rules/helpers/LockExtension.h"
#include "rules/shop/ShopManager.h"

#include <algorithm>
#include <cmath>
#include <fmt/format.h>

namespace ThornwakeIsland::Logic
{

using enum StoryRewardType;

XmasRewards XmasRewards::Read(std::string_view text)
{
    const XmasRewards builtIn;
    XmasRewards rewards;
    Data::Json::Read(text).Into(rewards);
    if (rewards.DailyRewards.empty()) rewards.DailyRewards = builtIn.DailyRewards;
    if (rewards.CardPack.SelectionFirst.empty()) rewards.CardPack.SelectionFirst = builtIn.CardPack.SelectionFirst;
    if (rewards.CardPack.SelectionSecond.empty()) rewards.CardPack.SelectionSecond = builtIn.CardPack.SelectionSecond;
    return rewards;
}

int XmasRewards::GetNumberOfUpgrades()
{
    return int(std::ranges::count_if(ShopManager::ShopItems(),
                                     [](const Data::ShopItem* item)
                                     {
                                         if (item->Type != Data::ShopItemType::Sock) return false;
                                         const ShopCostGain* offer = ShopManager::Get(item);
                                         return offer && !LockExtension::IsSealed(Data::Collection::GetObject(offer->GainId.View()));
                                     }));
}

std::string XmasRewards::GetSockPercentText(int n)
{
    return fmt::format("+{}%", int(std::floor(std::pow(1.3f, float(n)) * 100 - 100)));
}

// In single precision, which makes a little less of it than one would think.
double XmasRewards::Growth() const
{
    return std::pow(float(UpgradeFactor), float(GetNumberOfUpgrades()));
}

double XmasRewards::GetStoryRewardNormalFactor() const
{
    return float(Growth()) * float(NormalFactor);
}

// Whatever is no sock is left out.
static std::vector<StoryRewardItem> Draw(const XmasRewards::Ranges& ranges, double normal, double golden)
{
    std::vector<StoryRewardItem> rewards;
    for (const StoryRangedRewardItem& range : ranges)
        if (range.Type == NormalSock || range.Type == GoldenSock) rewards.push_back(range.Get(range.Type == NormalSock ? normal : golden));
    return rewards;
}

std::vector<StoryRewardItem> XmasRewards::GetHunt() const
{
    return Draw(Hunt, NormalFactor * Growth(), GoldenFactor);
}

StoryRewardItem XmasRewards::GetFlyingFart() const
{
    return FlyingFart.Get(NormalFactor * Growth());
}

StoryRewardItem XmasRewards::GetDailyReward(int day) const
{
    return {.Type = GoldenSock, .Chance = 100, .Amount = DailyRewards[size_t(std::clamp(day, 0, int(DailyRewards.size()) - 1))]};
}

std::vector<StoryRewardItem> XmasRewards::GetCardPack() const
{
    const bool isFirst = Engine::Random::Shared().Range(0, 2) == 0;
    std::vector<StoryRewardItem> pack = Draw(isFirst ? CardPack.SelectionFirst : CardPack.SelectionSecond, Growth(), 1);
    std::ranges::stable_partition(pack, [](const StoryRewardItem& item) { return item.Type == GoldenSock; });
    return pack;
}

std::vector<StoryRangedRewardItem> XmasRewards::GetCardPackRanges() const
{
    constexpr int None = 10'000'000;
    std::vector<StoryRangedRewardItem> sum{{.Type = GoldenSock, .Min = None}, {.Type = NormalSock, .Min = None}};
    const double growth = Growth();
    for (const Ranges* selection : {&CardPack.SelectionFirst, &CardPack.SelectionSecond})
        for (const Range& range : *selection)
            for (StoryRangedRewardItem& all : sum)
                if (all.Type == range.Type)
                {
                    const double factor = range.Type == NormalSock ? growth : 1;
                    all.Min = std::min(all.Min, Engine::ToWhole(range.Min * factor));
                    all.Max = std::max(all.Max, Engine::ToWhole(range.Max * factor));
                }
    return sum;
}

}
