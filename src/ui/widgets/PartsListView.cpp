#include "ui/widgets/PartsListView.h"

#include "engine/draw/Image.h"
#include "engine/letters/Label.h"
#include "rules/helpers/BaseExtension.h"
#include "ui/views/GameMember.h"

#include <fmt/format.h>

namespace ThornwakeIsland
{

void PartView::Refresh()
{
    icon->Picture = Data::Collection::GetIcon(model);
    if (!icon->Picture) return;
    icon->SetNativeSize();
    amountText->SetText(fmt::format("{}", model->Amount->Current()));
}

void PartsListView::OnCreate()
{
    GameMember::Join(Place::PartsView, this);
}

bool PartsListView::CreationChecker(Data::Part* part)
{
    return !Logic::LockExtension::IsLocked(part) && !Logic::BaseExtension::IsEmpty(part->Amount) && part->Type == Data::PartType::Building;
}

void PartsListView::Add(PartView* view)
{
    BasicGroupView::Add(view);
    view->Object->Name = view->Model()->Id.Value();
}

void PartsListView::ProcessViews()
{
    PutInOrder([](const PartView* view) { return view->Model()->Id == "part_damsel_marble" ? 0 : 1; });
    constexpr size_t BesideTitle = 5; // on a narrow phone
    if (title) title->SetActive(viewList.size() <= BesideTitle);
}

}
