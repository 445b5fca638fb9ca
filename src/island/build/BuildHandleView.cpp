#include "island/build/BuildHandleView.h"

#include "content/records/places/Build.h"
#include "engine/draw/Image.h"
#include "island/build/BuildRows.h"
#include "island/build/LocationPartsView.h"
#include "ui/stats/AmountStatView.h"

namespace ThornwakeIsland
{

Engine::Node* BuildHandleView::AnimationTarget() const
{
    return icon->Object->Parent();
}

void BuildHandleView::Init()
{
    WorkHandleView::Init();
    changableStats.emplace(costsContainer);
    amountStatView->useDoneWhenFull = true;
}

void BuildHandleView::OnModelChange()
{
    WorkHandleView::OnModelChange();
    BuildRows::FitPicture(*icon);
}

void BuildHandleView::Refresh()
{
    WorkHandleView::Refresh();
    auto* build = As<Data::Build>(model);
    if (!build) return;
    BuildRows::ShowCosts(*build, *changableStats, *costTitle);
    locationPartsView->SetParts(&build->Parts);
}

}
