#include "shop/tiles/ResourceShopItemView.h"

#include "content/records/DescriptionInfo.h"
#include "content/records/items/Item.h"
#include "content/records/items/ResourceId.h"
#include "content/store/Collection.h"
#include "engine/core/tweens/Tweens.h"
#include "engine/draw/Image.h"
#include "engine/draw/pictures/Sprites.h"
#include "engine/input/Button.h"
#include "engine/letters/Label.h"
#include "rules/helpers/BaseExtension.h"
#include "rules/settings/GlobalSettings.h"
#include "shop/Purchase.h"
#include "shop/ResourceListView.h"
#include "ui/motion/AnimationSequence.h"
#include "ui/text/DisplayUtil.h"
#include "ui/views/GameMember.h"

#include <cmath>
#include <fmt/format.h>

namespace ThornwakeIsland
{

using namespace Engine;
using Data::Collection;

const Data::Item* ResourceShopItemView::Supply() const
{
    return m_CostGain && m_CostGain->GainItemModifier ? m_CostGain->GainItemModifier->Item : nullptr;
}

void ResourceShopItemView::Refresh()
{
    const Data::Item* supply = Supply();
    if (!supply) return;
    PriceSupplies(*m_CostGain);
    const std::string name = supply->Id.Value();
    if (name.starts_with("resource_")) icon->Picture = Collection::GetIcon("store_" + name.substr(std::string_view("resource_").size()));
    icon->SetNativeSize();
    titleText->SetText(supply->DescriptionInfo ? supply->DescriptionInfo->Title.View() : "");
    bestValue->SetActive(supply->Id == ResourceId::WOOD);

    float progress = Logic::BaseExtension::Progress(supply->Amount);
    storeImage->Object->SetAnchors({0, 0}, {progress, 1});
    float refill = std::ceil(std::abs(m_CostGain->GainItemModifier->Current));
    bool isFull = refill == 0;
    fullText->Object->SetActive(isFull);
    resourceText->Object->SetActive(!isFull);
    button->Object->SetActive(!isFull);
    ground->Picture = Sprites::Get(bestValue->IsActive() && !isFull ? "card_selected" : "card");
    resourceText->SetText(fmt::format("+{} {}", DisplayUtil::ToStringWhole(refill), DisplayUtil::ToString(Collection::GetIcon(supply))));
    constexpr int YoursFor = 46088;
    priceText->SetText(WritePrice(*m_CostGain, YoursFor));
}

void ResourceShopItemView::Clear()
{
    ShopTile::Clear();
    m_CostGain = nullptr;
    cachedCurrentResource = std::numeric_limits<float>::lowest();
}

void ResourceShopItemView::OnFrame()
{
    const Data::Item* supply = Supply();
    if (!supply) return;
    float stock = supply->Amount->Current(), store = supply->Amount->Max;
    if (Logic::BaseExtension::IsEqual(stock, cachedCurrentResource) && Logic::BaseExtension::IsEqual(store, cachedStore)) return;
    cachedCurrentResource = stock;
    cachedStore = store;
    Refresh();
}

// A fifth of a large store costs hundreds of gems, and no question comes before: of quick taps only the first counts. Whoever fills
// a small store may go on tapping.
bool ResourceShopItemView::TakesTap()
{
    const auto& price = m_CostGain->CostItemModifier;
    const bool isDear = price && std::abs(price->Current) > GlobalSettings::GetValue(GlobalSettings::RUSH_CONFIRM_THRESHOLD);
    if ((isDear && !offer.IsSeen()) || !purchases.TakeInTurn()) return false;
    offer.Begin();
    return true;
}

void ResourceShopItemView::OnBuyClick()
{
    if (!EnableBuying() || !model || !m_CostGain || !TakesTap()) return;
    BuySupplies(*model,
                [tile = Ref<ResourceShopItemView>(this)]
                {
                    if (tile) tile->ShowEffect();
                });
}

void ResourceShopItemView::ShowEffect()
{
    ResourceListView* stocks = GameMember::Find<ResourceListView>();
    auto* supply = As<Data::Resource>(const_cast<Data::Item*>(Supply()));
    ResourceView* counter = stocks && Object->IsShown() ? stocks->GetView(supply) : nullptr;
    if (counter) AnimationSequence::AnimateIcon(stocks, supply, icon->Object, counter->AnimationTarget(), 5, 1, 0, true);
    Tweens::PunchScale(icon->Object, {0.2f, 0.2f}, 0.4f, 3);
}

}
