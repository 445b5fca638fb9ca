#include "island/forage/ForageHandleView.h"

#include "content/language/Texts.h"
#include "content/records/items/Item.h"
#include "content/records/places/Forage.h"
#include "island/forage/SpotRows.h"
#include "rules/helpers/BaseExtension.h"
#include "rules/helpers/LocationExtension.h"
#include "ui/stats/AmountStatView.h"
#include "ui/stats/RushStatView.h"
#include "ui/stats/TimeStatView.h"
#include "ui/text/Localize.h"

namespace ThornwakeIsland
{

using namespace Logic;

void ForageHandleView::OnPointerDown(Engine::PointerEvent& pointer)
{
    if (model && !BaseExtension::IsFull(model->Amount)) WorkHandleView::OnPointerDown(pointer);
}

void ForageHandleView::OnModelChange()
{
    WorkHandleView::OnModelChange();
    auto* spot = As<Data::Forage>(model);
    if (!spot) return;
    ShowSpot(*spot, *changableStats, *amountStatView, *timeStatView);
    rushButton->Object->ToFront();
}

// What people do who are dropped here.
static int TitleOf(const Data::Forage& spot)
{
    constexpr int Wear = 187, Take = 188;
    const Data::Item* item = spot.ItemAmount ? spot.ItemAmount->Item : nullptr;
    if (Is<Data::Tool>(item) || Is<Data::Hat>(item)) return Wear;
    return LocationExtension::HasConsumables(&spot) ? Take : Texts::Forage;
}

void ForageHandleView::Refresh()
{
    WorkHandleView::Refresh();
    auto* spot = As<Data::Forage>(model);
    if (!spot || !handleTitle) return;
    int title = TitleOf(*spot);
    handleTitle->GetBelow<Localize>()->SetText(title, title == Texts::Forage ? "<i><b><sprite name=frT></b></i><space=3>{0}" : "");
}

bool ForageHandleView::CanRush() const
{
    return WorkHandleView::CanRush() && !LocationExtension::HasConsumables(As<Data::Forage>(model));
}

}
