#include "island/forage/ForageHandleView.h"

#include "content/language/Localization.h"
#include "content/language/Texts.h"
#include "content/records/items/Item.h"
#include "content/records/places/Forage.h"
#include "engine/letters/Label.h"
#include "island/forage/SpotRows.h"
#include "rules/helpers/BaseExtension.h"
#include "rules/helpers/LocationExtension.h"
#include "ui/stats/AmountStatView.h"
#include "ui/stats/RushStatView.h"
#include "ui/stats/TimeStatView.h"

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
static std::string TitleOf(const Data::Forage& spot)
{
    constexpr int Wear = 187, Take = 188;
    const Data::Item* item = spot.ItemAmount ? spot.ItemAmount->Item : nullptr;
    if (Is<Data::Tool>(item) || Is<Data::Hat>(item)) return Localization::Get(Wear);
    if (LocationExtension::HasConsumables(&spot)) return Localization::Get(Take);
    return "<i><b><sprite name=frT></b></i><space=3>" + Localization::Get(Texts::Forage);
}

void ForageHandleView::Refresh()
{
    WorkHandleView::Refresh();
    auto* spot = As<Data::Forage>(model);
    if (spot && handleTitle) handleTitle->GetBelow<Engine::Label>()->SetText(TitleOf(*spot));
}

bool ForageHandleView::CanRush() const
{
    return WorkHandleView::CanRush() && !LocationExtension::HasConsumables(As<Data::Forage>(model));
}

}
