#include "island/labor/LaborDialView.h"

#include "content/records/Modifier.h"
#include "content/records/items/Item.h"
#include "content/records/items/ResourceId.h"
#include "rules/work/Hourglass.h"
#include "rules/work/Work.h"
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
    for (size_t i = 0; i < models->size(); ++i)
    {
        Labor* place = (*models)[i];
        LockExtension::IsLocked(place) ? Work::RemovePermanent(place) : Work::AddPermanent(place);
    }
}

static Data::Item* Product(const Labor* place)
{
    return LocationExtension::HasProduction(place) && place->ItemModifier ? place->ItemModifier->Item : nullptr;
}

// First cages, then workshops in the order of the resource bar, and at last mechs.
static int Rank(const LaborView* card)
{
    const Labor* place = card->Model();
    if (place->Type == LaborType::Bird) return -1000;
    if (place->Type == LaborType::Mech) return 1000;
    const Data::Item* product = Product(place);
    return ResourceId::PlaceOf(product ? product->Id.View() : "");
}

void LaborDialView::ProcessViews()
{
    PutInOrder(&Rank);
    for (const LaborView* card : viewList) // what is made here gets its place in the resource bar
        if (Data::Item* product = Product(card->Model()); LockExtension::IsLocked(product)) LockExtension::Unlock(product);
}

void LaborDialView::Tick()
{
    HorizontalDialView::Tick();
    if (baseHandleView->Model()) baseHandleView->Refresh();
}

}
