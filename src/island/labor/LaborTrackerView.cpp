#include "island/labor/LaborTrackerView.h"

#include "engine/core/tweens/Tweens.h"
#include "engine/layout/Layout.h"
#include "ui/stats/ItemStatViews.h"
#include "ui/views/GameMember.h"

namespace ThornwakeIsland
{

using namespace Engine;

static constexpr float HeightWithoutRows = 226;

void LaborTrackerView::OnCreate()
{
    DialogView::OnCreate();
    instance = this;
    gains.emplace(itemsContainter);
    GameMember::Join(Place::LaborTracker, this);
}

void LaborTrackerView::Show(std::shared_ptr<Logic::LaborGain> gain, std::function<void()> onComplete)
{
    if (!instance) return;
    instance->laborGain = std::move(gain);
    instance->complete = std::move(onComplete);
    const Logic::LaborGain* shown = instance->laborGain.get();
    if (shown && shown->HasProduction() && !shown->IsCollected)
        instance->Show();
    else if (instance->state == DialogState::OPEN)
        instance->Hide();
}

void LaborTrackerView::Show()
{
    Refresh();
    Grow(HeightWithoutRows + itemsContainter->Size().Y);
}

void LaborTrackerView::Refresh()
{
    std::vector<Data::ItemModifier> made = laborGain->CalculateGains();
    while (gains->Count() > int(made.size())) gains->Remove(0);
    while (gains->Count() < int(made.size())) gains->Add<ItemModifierStatView>();
    for (int i = 0; i < gains->Count(); ++i) gains->Get<ItemModifierStatView>(i)->SetItemModifier(made[size_t(i)]);
    Layout::Now(*itemsContainter);
}

void LaborTrackerView::Unload()
{
    complete = nullptr;
    laborGain = nullptr;
    if (IsVisible()) Hide();
}

void LaborTrackerView::OnHideEnd()
{
    DialogView::OnHideEnd();
    if (auto call = std::exchange(complete, nullptr)) call();
    gains->Clear();
}

}
