#include "shop/offers/PackItemView.h"

#include "content/store/Collection.h"
#include "engine/core/Pool.h"
#include "engine/draw/Image.h"
#include "engine/draw/RawImage.h"
#include "engine/draw/pictures/Sprites.h"
#include "engine/letters/Label.h"
#include "shop/offers/OfferBuyButtonView.h"
#include "shop/offers/ValuePackData.h"

#include <algorithm>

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

// Where the line is narrower than its star, that is cut at both sides, not squeezed.
void PackItemView::OnResize()
{
    const Sprite* whole = star ? Sprites::Get("offer_star") : nullptr;
    if (!whole) return;
    const float width = std::min(Object->Size().X, whole->Size.X), part = width / whole->Size.X;
    star->Object->SetSize({width, whole->Size.Y});
    star->Picture = whole->Page;
    star->UvRect = whole->Uv;
    star->UvRect.X += whole->Uv.Width * (1 - part) / 2;
    star->UvRect.Width *= part;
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
