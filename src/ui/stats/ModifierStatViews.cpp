#include "ui/stats/ModifierStatViews.h"

#include "content/records/IconInfo.h"
#include "content/records/items/Item.h"
#include "content/store/Collection.h"
#include "engine/core/tweens/Tweens.h"
#include "engine/draw/Image.h"
#include "engine/letters/Label.h"
#include "rules/helpers/ItemExtension.h"
#include "rules/helpers/PersonExtension.h"
#include "ui/text/DisplayUtil.h"

namespace ThornwakeIsland
{

using namespace Engine;
using Data::Collection;
using Logic::ItemExtension::IsPayed;

void ChangableStatView::SetChange(const Data::Modifier* modifier)
{
    if (modifier && (modifier->Current != 0 || modifier->Max != 0)) change = modifier->Current != 0 ? modifier->Current : modifier->Max;
    Refresh();
}

void ChangableStatView::Refresh()
{
    fullImage->Picture = change >= 0 ? positiveBackgroundSprite : negativeBackgroundSprite;
    statText->SetText(DisplayUtil::ToString(change, 0, showCurrent, showMax, showSign));
}

// ---- Prices ----

bool ResourceCostView::IsAvailable(const Data::ItemAmount& amount)
{
    return amount.Max <= amount.Item->Amount->Current();
}

void ResourceCostView::SetItemAmount(const Data::ItemAmount* amount)
{
    itemAmount = amount;
    Refresh();
}

void ResourceCostView::Clear()
{
    ChangableStatView::Clear();
    Tweens::Complete(container);
    itemAmount = nullptr;
}

void ResourceCostView::Refresh()
{
    Object->SetActive(itemAmount && !IsPayed(itemAmount));
    if (!Object->IsActive()) return;
    const bool isAvailable = IsAvailable(*itemAmount);
    const Data::IconInfo* icon = itemAmount->Item->IconInfo;
    SetIconSprite(icon ? Collection::FindIcon(icon->IconId.View(), PictureFor(isAvailable)) : nullptr);
    change = isAvailable ? itemAmount->Max : -itemAmount->Max;
    ChangableStatView::Refresh();
}

std::string_view ResourceCostView::PictureFor(bool isAvailable) const
{
    return isAvailable ? std::string_view(Collection::Flavor) : "bp";
}

void ResourceCostView::Highlight()
{
    if (!itemAmount || IsAvailable(*itemAmount) || IsPayed(itemAmount) || Tweens::IsRunning(container)) return;
    Tweens::PunchScale(container, {0.5f, 0.5f}, 0.5f, 1, 0).SetEase(Ease::InOutQuart);
}

// ---- Skills ----

void SkillModifierStatView::SetSkillModifier(const Data::SkillModifier* modifier)
{
    SetIconSprite(modifier ? Logic::SkillExtension::Icon(modifier->Type) : nullptr);
    SetChange(modifier);
}

}
