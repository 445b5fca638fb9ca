#include "shop/offers/ValuePackDailyData.h"

#include "content/language/Localization.h"
#include "content/records/items/Item.h"
#include "content/records/items/ResourceId.h"
#include "content/store/Collection.h"
#include "engine/sound/Sound.h"
#include "rules/Show.h"
#include "rules/buffs/BuffHelper.h"
#include "rules/shop/Delivery.h"
#include "ui/game/Game.h"
#include "ui/messages/ToastView.h"
#include "ui/text/DisplayUtil.h"

#include <algorithm>
#include <fmt/format.h>
#include <fmt/ranges.h>

namespace ThornwakeIsland
{

using Data::Collection;

ValuePackDailyData::ValuePackDailyData()
{
    settings.name = "vp_daily";
    storeSKU = "daily";
    discount = 33;
    icon = "offer_post";
    settings.hasDiscount = false;
}

std::vector<std::string> ValuePackDailyData::SkuList() const
{
    return {storeSKU + ".small", storeSKU + ".medium", storeSKU + ".big"};
}

std::string ValuePackDailyData::BundleTitle() const
{
    constexpr int TodaysPost = 737;
    return Localization::Get(TodaysPost);
}

std::optional<int> ValuePackDailyData::NewSize(int day) const
{
    const bool isNewDay = day != current.seed;
    if (isEndless) return isNewDay ? std::optional<int>(DailyPackData::AnySize) : std::nullopt;
    if (IsBought() || (!isNewDay && !settings.isBought)) return {};
    return current.packType + settings.isBought;
}

void ValuePackDailyData::SetData(const DailyRewardData& day)
{
    current = DailyPackData::LoadCurrent();
    settings.ReadSettings();
    settings.start = day.Start();
    settings.end = settings.start + Engine::TimeSpan::FromDays(1);
    std::optional<int> size = day.IsKnown() ? NewSize(day.timestamp) : std::nullopt;
    if (!size) return;
    settings.isBought = false;
    settings.WriteSettings();
    current.Generate(day.timestamp, *size);
    current.SaveCurrent();
    Game::ScheduleAutoSave();
}

// ---- What is in it ----

// "252" and the picture of what it is.
static std::string Amount(int amount, std::string_view id)
{
    return DisplayUtil::Format(amount) + " " + DisplayUtil::ToString(Collection::GetIcon(id, Collection::IconType::Group));
}

static std::string Extra(const DailyPackData& pack)
{
    constexpr int Pearls = 744, Potions = 745;
    if (!pack.itemAmount) return "";
    return Localization::Format(pack.itemType == DailyPackData::Pearls ? Pearls : Potions, {std::to_string(pack.itemAmount)});
}

std::vector<PackItemData> ValuePackDailyData::PackItems() const
{
    std::vector<PackItemData> items;
    if (std::string extra = Extra(current); !extra.empty()) items.push_back({"", extra, ""});
    items.push_back(
        {"", Amount(current.resourceOneAmount, current.resourceOneId) + "  " + Amount(current.resourceTwoAmount, current.resourceTwoId),
         ""});
    items.push_back({"", Amount(current.gemAmount, ResourceId::GEM), ""});
    return items;
}

// ---- It has come ----

// "Today's post: 4 potions, +1.4K gems, +252 food and +252 wood", as far as it came. The first and the last words stand in one text,
// with a comma between them.
std::string ValuePackDailyData::News(const DailyPackData& pack) const
{
    constexpr int BeginningAndAnd = 743;
    const std::string& words = Localization::Get(BeginningAndAnd);
    size_t comma = std::min(words.find(','), words.size());
    std::string beginning = words.substr(0, comma) + " ", conjunction = words.substr(std::min(comma + 1, words.size()));
    std::string_view language = Localization::CurrentCode();
    const char* separator = language == Localization::LANGUAGE_CHINESE ? "，" : ", ";

    std::vector<std::string> came;
    if (std::string extra = Extra(pack); !extra.empty()) came.push_back(extra);
    for (const auto& [amount, id] : {std::pair(pack.gemAmount, std::string(ResourceId::GEM)),
                                     {pack.resourceOneAmount, pack.resourceOneId},
                                     {pack.resourceTwoAmount, pack.resourceTwoId}})
        if (amount > 0) came.push_back("+" + Amount(amount, id));
    if (came.size() < 2) return beginning + fmt::format("{}", fmt::join(came, ""));
    std::string last = came.back();
    came.pop_back();
    std::string text = beginning + fmt::format("{}", fmt::join(came, separator));
    return text + (language == Localization::LANGUAGE_KOREAN ? ", " + last + " " + conjunction : " " + conjunction + " " + last);
}

void ValuePackDailyData::OnPurchase(const std::string& sku)
{
    DailyPackData pack = DailyPackData::LoadCurrent();
    std::vector<std::string> sizes = SkuList();
    size_t size = size_t(std::ranges::find(sizes, sku) - sizes.begin());
    bool isDrawn = !pack.resourceOneId.empty(); // a new island has seen no offers yet
    bool isTodays = isDrawn && (size == size_t(pack.packType) || size == sizes.size());
    if (!isTodays) pack.Generate(pack.seed, int(size)); // it was bought yesterday, or elsewhere
    if (pack.itemType == DailyPackData::Pearls) Logic::BuffHelper::GeneratePearls(pack.itemAmount);
    if (pack.itemType == DailyPackData::Potions) Logic::BuffHelper::GeneratePotions(pack.itemAmount);
    std::string noRoom;
    for (auto [id, amount] : {std::pair(std::string(ResourceId::GEM), &pack.gemAmount),
                              {pack.resourceOneId, &pack.resourceOneAmount},
                              {pack.resourceTwoId, &pack.resourceTwoAmount}})
    {
        Delivery comes(Collection::GetObject<Data::Resource>(id), *amount);
        comes.Give(Logic::ResourceChangeType::Buy, "OfferView");
        *amount = comes.Amount;
        if (comes.Gems > 0) noRoom += "\n" + DisplayUtil::ToString(comes);
    }
    settings.isBought = settings.isBought || isTodays;
    settings.WriteSettings();

    Show::Places(Logic::Dial::Forage);
    Show::Stocks();
    ToastView::AddToastMessage(News(pack) + noRoom, noRoom.empty() ? 2.5f : 6);
    Engine::Sound::Play("reward_collect");
}

}
