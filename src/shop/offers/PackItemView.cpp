#include "shop/offers/PackItemView.h"

#include "content/store/Collection.h"
#include "engine/core/Pool.h"
#include "engine/draw/Image.h"
#include "engine/letters/Label.h"
#include "shop/offers/OfferBuyButtonView.h"
#include "shop/offers/ValuePackData.h"

namespace ThornwakeIsland
{

using namespace Engine;

void PackItemView::Show(const PackItemData& item)
{
    description->SetText(item.description);
    if (title) title->SetText(item.title);
    if (!image) return;
    image->Override = Data::Collection::GetIcon(item.iconId);
    if (image->Override) image->SetNativeSize();
}

void PackItemView::SetOnline(bool isOnline)
{
    description->Object->SetActive(isOnline);
    if (title) title->Object->SetActive(isOnline);
    if (buy) buy->Object->SetActive(isOnline);
}

void PackItemView::Show(std::vector<PackItemView*>& lines, const std::vector<PackItemData>& items, const char* name, Node* container)
{
    Pool& views = Pool::Named("views");
    while (lines.size() > items.size())
    {
        views.Return(lines.back()->Object);
        lines.pop_back();
    }
    while (lines.size() < items.size()) lines.push_back(views.Spawn<PackItemView>(name, container));
    for (size_t i = 0; i < items.size(); ++i) lines[i]->Show(items[i]);
}

}
