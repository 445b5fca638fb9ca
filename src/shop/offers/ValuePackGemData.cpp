#include "shop/offers/ValuePackGemData.h"

#include "content/language/Localization.h"
#include "content/reading/Json.h"
#include "content/records/items/Item.h"
#include "content/records/items/ResourceId.h"
#include "content/store/Collection.h"
#include "engine/sound/Sound.h"
#include "rules/Show.h"
#include "rules/helpers/ItemExtension.h"
#include "rules/work/Hourglass.h"
#include "services/backend/BackendConnection.h"
#include "services/social/SocialManager.h"
#include "shop/store/BillingManager.h"
#include "ui/game/Game.h"
#include "ui/messages/ToastView.h"
#include "ui/text/DisplayUtil.h"

#include <algorithm>
#include <array>
#include <span>

namespace ThornwakeIsland
{

static constexpr std::array<GemPackItemData, 9> Items = {{
    {false, "gempack.small.1", 1400, "gems_bag"},
    {true, "gempack.small.2", 2500, "gems_sack"},
    {false, "gempack.small.3", 3000, "gems_box"},
    {false, "gempack.medium.1", 6200, "gems_sack"},
    {true, "gempack.medium.2", 12000, "gems_box"},
    {false, "gempack.medium.3", 14000, "gems_chest"},
    {false, "gempack.big.1", 15000, "gems_box"},
    {true, "gempack.big.2", 30000, "gems_chest"},
    {false, "gempack.big.3", 35000, "gems_safe"},
}};

ValuePackGemData::ValuePackGemData()
{
    settings.name = "vp_gems";
    icon = "icons_diamond";
    settings.hasDiscount = false;
}

std::vector<std::string> ValuePackGemData::SkuList() const
{
    std::vector<std::string> skus;
    for (const GemPackItemData& item : Items) skus.push_back(item.sku);
    return skus;
}

std::string ValuePackGemData::BundleTitle() const
{
    constexpr int Gems = 120;
    return Localization::Get(Gems);
}

void ValuePackGemData::SetData(const DailyRewardData& day)
{
    current = GemPackData::LoadCurrent();
    settings.start = day.Start();
    settings.end = settings.start + Engine::TimeSpan::FromDays(1);
    if (!day.IsKnown() || day.timestamp == current.seed) return;
    current.seed = day.timestamp;
    current.index = day.timestamp % 3;
    current.SaveCurrent();
    Game::ScheduleAutoSave();
}

static const BillingProduct* ProductOf(const GemPackItemData& item)
{
    return BillingManager::instance ? BillingManager::instance->GetProductWithSku(item.sku) : nullptr;
}

// As the catalog of gifts has it, else as it is built in.
static GemPackItemData AsSold(GemPackItemData item)
{
    auto* backend = SocialManager::GetConnection<BackendConnection>();
    const BillingProduct* product = ProductOf(item);
    const CatalogItem* gift = backend && product ? backend->GetCatalogItem(product->storeId) : nullptr;
    if (!gift) return item;
    Data::Json extra = Data::Json::Read(gift->Data)["iap"];
    item.discounted = extra["discounted"].AsBool();
    if (int gems = extra["gems"].AsInt(); gems > 0) item.gems = gems;
    return item;
}

std::vector<GemPackItemData> ValuePackGemData::GemItems() const
{
    std::vector<GemPackItemData> items;
    BillingManager* store = BillingManager::instance.Get();
    for (const GemPackItemData& item : std::span(Items).subspan(size_t(current.Tier()) * 3, 3))
    {
        const BillingProduct* product = ProductOf(item);
        if (store && (!product || !product->product)) return {};
        if (!store || store->IsWithinReach(item.sku, settings.end - Data::Hourglass::ProjectedNow())) items.push_back(AsSold(item));
    }
    return items;
}

std::vector<PackItemData> ValuePackGemData::PackItems() const
{
    constexpr int SpecialOffer = 12925;
    std::vector<PackItemData> lines;
    for (const GemPackItemData& item : GemItems())
        lines.push_back(
            {item.discounted ? Localization::Get(SpecialOffer) : "", DisplayUtil::ToStringWhole(float(item.gems)), item.iconId});
    return lines;
}

void ValuePackGemData::OnPurchase(const std::string& sku)
{
    auto item = std::ranges::find_if(Items, [&](const GemPackItemData& each) { return each.sku == sku; });
    if (item == Items.end()) return;
    int gems = AsSold(*item).gems;
    Logic::ItemExtension::Change(Data::Collection::GetObject<Data::Item>(ResourceId::GEM), {.Current = float(gems)},
                                 Logic::ResourceChangeType::Buy, "OfferView", ResourceId::GEM);
    current = GemPackData::LoadCurrent();
    ++current.increment;
    current.SaveCurrent();

    constexpr int GemsHaveCome = 212;
    Show::Stocks();
    ToastView::AddToastMessage(Localization::Format(GemsHaveCome, {DisplayUtil::ToStringWhole(float(gems))}));
    Engine::Sound::Play("reward_collect");
}

}
