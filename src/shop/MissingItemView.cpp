#include "shop/MissingItemView.h"

#include "content/language/Localization.h"
#include "content/records/DescriptionInfo.h"
#include "content/records/items/Item.h"
#include "content/store/Collection.h"
#include "engine/draw/Image.h"
#include "engine/letters/Label.h"
#include "rules/helpers/MissingItem.h"

#include <algorithm>
#include <cstdlib>

namespace ThornwakeIsland
{

void MissingItemView::Show(const MissingItem& missingItem, int price)
{
    constexpr int Short = 46010;
    const Data::Item* item = missingItem.Item;
    int missing = std::abs(missingItem.Required);
    image->Override = Data::Collection::GetIcon(item);
    if (image->Override) image->Object->SetSize(image->Override->Size);
    name->SetText(item && item->DescriptionInfo ? item->DescriptionInfo->Title.Or("") : "");
    text->SetText(Localization::Format(Short, {std::to_string(missing)}));
    bar->SetAnchors({0, 0}, {std::clamp(1 - float(missing) / float(std::max(price, 1)), 0.f, 1.f), 1});
}

}
