#include "shop/tiles/GemShopItemView.h"

#include "content/language/Localization.h"
#include "content/records/items/Item.h"
#include "content/records/items/ResourceId.h"
#include "content/store/Collection.h"
#include "engine/core/tweens/Tweens.h"
#include "engine/draw/Image.h"
#include "engine/draw/pictures/Sprites.h"
#include "engine/input/Button.h"
#include "engine/letters/Label.h"
#include "shop/ResourceListView.h"
#include "shop/tiles/PriceLabel.h"
#include "ui/motion/AnimationSequence.h"
#include "ui/text/DisplayUtil.h"
#include "ui/views/GameMember.h"

#include <fmt/format.h>

namespace ThornwakeIsland
{

using namespace Engine;
using Data::Collection;

struct Parcel
{
    std::string_view Item;
    const char* Icon;
    int Title;
};
static constexpr Parcel Parcels[] = {
    {"gem_shop_item_1", "gems_handful", 190}, {"gem_shop_item_2", "gems_bag", 191}, {"gem_shop_item_3", "gems_sack", 192},
    {"gem_shop_item_4", "gems_bucket", 193},  {"gem_shop_item_5", "gems_box", 194}, {"gem_shop_item_6", "gems_chest", 195},
    {"gem_shop_item_7", "gems_safe", 196},
};

void GemShopItemView::Refresh()
{
    if (!m_CostGain) return;
    auto known = std::ranges::find(Parcels, std::string_view(model->Id.View()), &Parcel::Item);
    const Parcel& parcel = known == std::end(Parcels) ? Parcels[0] : *known;
    icon->Picture = Collection::GetIcon(parcel.Icon);
    icon->SetNativeSize();
    titleText->SetText(Localization::Get(parcel.Title));
    float gems = m_CostGain->GainItemModifier ? m_CostGain->GainItemModifier->Current : 0;
    resourceText->SetText(
        fmt::format("{} {}", DisplayUtil::ToStringWhole(gems), DisplayUtil::ToString(Collection::FindIcon("icons_diamond_min", {}))));
    bestValue->SetActive(model->Id == "gem_shop_item_5");
    priceText->Show(m_CostGain->Sku.View());
    button->Object->Get<Image>()->Picture = Sprites::Get(IsInReach() ? "button" : "card");
}

bool GemShopItemView::IsInReach() const
{
    return priceText->IsInReach();
}

void GemShopItemView::SetMarked(bool on)
{
    ground->Picture = Sprites::Get(on ? "card_selected" : "card");
}

void GemShopItemView::Clear()
{
    ShopTile::Clear();
    SetMarked(false);
    m_CostGain = nullptr;
}

void GemShopItemView::OnBuyClick()
{
    if (TakeClick()) ShopManager::TryToPay(m_CostGain);
}

void GemShopItemView::HandleCostGain(Logic::CostGain*)
{
    auto* gem = Collection::GetObject<Data::Resource>(ResourceId::GEM);
    ResourceListView* stocks = GameMember::Find<ResourceListView>();
    ResourceView* counter = stocks && Object->IsShown() ? stocks->GetView(gem) : nullptr;
    if (!counter) return;
    AnimationSequence::AnimateIcon(stocks, gem, icon->Object, counter->AnimationTarget(), 5, 1, 0, true);
    Tweens::PunchScale(icon->Object, {0.2f, 0.2f}, 0.4f, 3);
}

}
