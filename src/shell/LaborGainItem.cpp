#include "shell/LaborGainItem.h"

#include "content/records/Assignment.h"
#include "content/records/DescriptionInfo.h"
#include "content/records/items/Item.h"
#include "content/records/places/Labor.h"
#include "content/store/Collection.h"
#include "engine/core/tweens/Tweens.h"
#include "engine/draw/Image.h"
#include "engine/letters/Label.h"
#include "rules/helpers/LockExtension.h"
#include "ui/text/DisplayUtil.h"

#include <algorithm>

namespace ThornwakeIsland
{

using namespace Engine;
using Data::Collection;

// The first one that makes it, if possible one where somebody works.
static const Data::Labor* WorkshopOf(const Data::Item* item)
{
    const Data::Labor* found = nullptr;
    for (const auto* place : Collection::GetGroup<Data::Labor>("labor"))
    {
        if (Logic::LockExtension::IsLocked(place) || !place->ItemModifier || place->ItemModifier->Item != item) continue;
        if (place->Assignment && place->Assignment->People.Count() > 0) return place;
        if (!found) found = place;
    }
    return found;
}

void LaborGainItem::Show(const Data::ItemModifier& made, float delay)
{
    const Data::Amount& stock = *made.Item->Amount;
    float before = stock.Current(), after = stock.Unlimited ? before + made.Current : std::min(before + made.Current, stock.Max);
    const Data::Labor* place = WorkshopOf(made.Item);
    const Data::DescriptionInfo* words = place ? place->DescriptionInfo : made.Item->DescriptionInfo;
    workshop->Override = place ? Collection::GetIcon(place) : Collection::GetIcon(made.Item);
    product->Override = Collection::GetIcon(made.Item, Collection::IconType::Group);
    name->SetText(words ? words->Title.Or("") : "");
    amount->SetText(DisplayUtil::ToString(after - before, 0, true, false, true));

    auto fill = [this](float share) { bar->SetAnchors({0, 0}, {share, 1}); };
    full->Object->SetActive(false);
    fill(before / stock.Max);
    Tweens::Kill(this);
    Tweens::Run(this, before / stock.Max, after / stock.Max, 0.5f, Action<float>(this, fill))
        .SetDelay(delay)
        .OnEnd(this, [this, isFull = after >= stock.Max] { full->Object->SetActive(isFull); });
}

}
