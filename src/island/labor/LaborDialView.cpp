#include "island/labor/LaborDialView.h"

#include "content/records/Modifier.h"
#include "content/records/items/Item.h"
#include "content/records/items/ResourceId.h"
#include "rules/managers/LaborManager.h"
#include "rules/work/Hourglass.h"
#include "ui/views/GameMember.h"

namespace ThornwakeIsland
{

using namespace Logic;
using Data::Labor;
using Data::LaborType;

void LaborDialView::OnCreate()
{
    HorizontalDialView::OnCreate();
    GameMember::Join(Place::LaborView, this);
}

bool LaborDialView::ShowTime()
{
    int second = Data::Hourglass::ProjectedNow().Second();
    return second == 0 || second / 2 % 2 == 1;
}

const std::string& LaborDialView::TemplateOf(const Labor* place) const
{
    static const std::string Workshop = "LaborView", Cage = "BirdCageView", Assembly = "MechAssemblyView";
    return place->Type == LaborType::Bird ? Cage : place->Type == LaborType::Mech ? Assembly : Workshop;
}

void LaborDialView::ProcessModels()
{
    LaborManager::Prepare();
}

// First cages, then workshops in the order of the resource bar, and at last mechs.
static int Rank(const LaborView* card)
{
    const Labor* place = card->Model();
    if (place->Type == LaborType::Bird) return -1000;
    if (place->Type == LaborType::Mech) return 1000;
    const Data::Item* product = place->ItemModifier ? place->ItemModifier->Item : nullptr;
    return ResourceId::PlaceOf(product ? product->Id.View() : "");
}

void LaborDialView::ProcessViews()
{
    PutInOrder(&Rank, OwnPictures);
}

void LaborDialView::Tick()
{
    HorizontalDialView::Tick();
    if (baseHandleView->Model()) baseHandleView->Refresh();
}

}
