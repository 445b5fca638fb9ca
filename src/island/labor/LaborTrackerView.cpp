#include "island/labor/LaborTrackerView.h"

#include "engine/core/Pool.h"
#include "engine/input/ScrollView.h"
#include "engine/letters/Label.h"
#include "island/labor/LaborGainItem.h"
#include "ui/text/DisplayUtil.h"
#include "ui/views/GameMember.h"

#include <algorithm>

namespace ThornwakeIsland
{

using namespace Engine;

static constexpr float HeightWithoutRows = 178, RowHeight = 62;

void LaborTrackerView::OnCreate()
{
    DialogView::OnCreate();
    instance = this;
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
    constexpr size_t SeenRows = 3;
    Refresh();
    Grow(HeightWithoutRows + float(std::min(rows.size(), SeenRows)) * RowHeight);
}

void LaborTrackerView::Refresh()
{
    ClearRows();
    timeText->SetText(DisplayUtil::ToString(laborGain->Duration(), true, true, false));
    for (const Data::ItemModifier& made : laborGain->CalculateGains())
    {
        rows.push_back(Pool::Named("views").Spawn<LaborGainItem>("LaborGainItem", scrollRect->Content));
        rows.back()->Show(made, 0.3f + 0.4f * float(rows.size()));
    }
}

void LaborTrackerView::ClearRows()
{
    for (LaborGainItem* row : rows) Pool::Named("views").Return(row->Object);
    rows.clear();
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
    ClearRows();
}

}
