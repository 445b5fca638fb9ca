#include "shop/MissingItemView.h"

#include "content/records/items/Item.h"
#include "content/store/Collection.h"
#include "engine/draw/Image.h"
#include "engine/letters/Label.h"
#include "rules/helpers/MissingItem.h"

#include <cstdlib>

namespace ThornwakeIsland
{

void MissingItemView::Show(const MissingItem& missingItem)
{
    image->Override = Data::Collection::GetIcon(missingItem.Item);
    if (image->Override) image->Object->SetSize(image->Override->Size);
    text->SetText(std::to_string(std::abs(missingItem.Required)));
}

}
