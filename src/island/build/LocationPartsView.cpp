#include "island/build/LocationPartsView.h"

#include "content/records/items/Item.h"
#include "content/store/Collection.h"
#include "engine/core/tweens/Tweens.h"
#include "engine/draw/Image.h"
#include "engine/input/Button.h"
#include "engine/letters/Label.h"
#include "rules/helpers/BaseExtension.h"
#include "rules/helpers/ItemExtension.h"
#include "shop/PartPopupView.h"
#include "ui/text/FontManager.h"

#include <algorithm>
#include <cmath>
#include <fmt/format.h>

namespace ThornwakeIsland
{

using namespace Engine;
using namespace Logic;

void LocationPartsView::OnCreate()
{
    for (size_t i = 0; i < slots.size(); ++i)
        slots[i].Button->Clicked.Add(this, [this, i] { PartPopupView::CreatePartPopup(As<Data::Part>((*parts)[int(i)]->Item)); });
}

void LocationPartsView::SetParts(const List<Data::ItemAmount*>* needed)
{
    parts = needed;
    Refresh();
}

void LocationPartsView::Refresh()
{
    const Data::ItemAmount* only = parts && parts->Count() == 1 ? (*parts)[0] : nullptr;
    bool isBar = only && std::nearbyint(only->Max) >= 2, hasParts = true;
    barContainer->SetActive(isBar);
    partContainer->SetActive(!isBar);
    if (isBar)
        RefreshBar(*only);
    else
        hasParts = RefreshSlots();

    if (!canAnimate) return;
    bool isShown = hasParts && (canShowUnknown || canShowCost);
    float place = isShown ? 0 : -Object->Size().X;
    if (std::exchange(slidTo, place) == place) return;
    Tweens::Kill(Object);
    Tweens::MoveX(Object, place, 0.3f).SetEase(Ease::OutQuad);
}

void LocationPartsView::RefreshBar(const Data::ItemAmount& part)
{
    const float stock = part.Item && part.Item->Amount ? part.Item->Amount->Current() : 0;
    const float had = canShowCost ? part.Current() + stock : stock; // what is delivered has left the store
    const float share = std::clamp(had / part.Max, 0.0f, 1.0f);
    bar->SetAnchors({0, 0}, {share, 1});
    barIcon->Override = Data::Collection::GetIcon(part.Item);
    leftText->SetText(fmt::format("{}", std::nearbyint(std::min(part.Max, had))));
    leftText->Color = FontManager::GetShaderColor({share == 1 ? "scenery full" : "scenery none"});
    rightText->SetText(fmt::format("/{}", std::nearbyint(part.Max)));
}

bool LocationPartsView::RefreshSlots()
{
    int count = parts ? parts->Count() : 0;
    bool hasParts = false;
    for (int i = 0; i < int(slots.size()); ++i)
        if (RefreshSlot(slots[size_t(i)], i < count ? (*parts)[i] : nullptr)) hasParts = true;
    return hasParts || (!canShowCost && count > 0);
}

// Answers whether the part is still to be delivered.
bool LocationPartsView::RefreshSlot(const Slot& slot, const Data::ItemAmount* part)
{
    bool isDelivered = BaseExtension::IsFull(part), isThere = part && part->Item && !BaseExtension::IsEmpty(part->Item->Amount);
    bool isEmpty = !part || !part->Item || (canShowCost ? isDelivered : !canShowUnknown);
    bool canClick = !isEmpty && canShowCost && !isThere && canShowPopups;
    bool isHinted = canClick || (!isEmpty && !canShowCost && isDelivered && canShowPopups);

    slot.Button->Interactable = canClick;
    slot.Button->Object->Get<Image>()->CatchesInput = slot.Icon->CatchesInput = canClick; // else the touch is meant for the card behind
    if (slot.Reach) slot.Reach->CatchesInput = canClick;
    Sprite* ground = canShowCost && !isThere ? nullptr : shownSprite; // null: as the template has it
    if (isHinted) ground = hiddenSprite;
    if (isEmpty) ground = noSprite;
    slot.Button->Object->Get<Image>()->Override = ground;
    slot.Icon->Override = isEmpty ? nullptr : Data::Collection::GetIcon(part->Item);
    slot.Icon->Object->SetActive(slot.Icon->Override);
    return !isEmpty;
}

}
