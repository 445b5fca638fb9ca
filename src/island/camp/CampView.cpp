#include "island/camp/CampView.h"

#include "content/records/game/World.h"
#include "content/records/places/Camp.h"
#include "rules/helpers/BaseExtension.h"
#include "rules/helpers/SlotExtension.h"
#include "rules/managers/BuildManager.h"
#include "shop/rewards/RewardButton.h"
#include "ui/views/GameMember.h"

namespace ThornwakeIsland
{

using namespace Logic;
using Data::Collection;

void CampView::OnCreate()
{
    GameMember::Join(Place::CampView, this);
    Collection::OnRemoved.Add(this, &CampView::OnRemoved);
}

void CampView::Load()
{
    animateBuildings = false;
    TakeModels(&BuildManager::Instance()->Models());
}

void CampView::OnRemoved(Data::Base* object)
{
    if (auto* build = As<Data::Build>(object)) Drop(build);
}

bool CampView::CreationChecker(Data::Build* build)
{
    const Data::Tier* tier = build->Tier;
    if (!tier || !tier->Visible || !BaseExtension::IsFull(build->Amount)) return false;
    const List<Data::Slot*>* plots = Collection::CookBook()->Camp->Tiers.Find(tier->Id);
    if (!plots) return true;
    for (const Data::Slot* plot : *plots)
    {
        auto* other = Collection::GetObject<Data::Build>(plot->Id);
        if (!other || (BaseExtension::IsFull(other->Amount) && other->Tier->Level > tier->Level)) return false;
    }
    return true;
}

// What stands nearer is drawn in front.
static float Foot(const Data::Slot* plot)
{
    return plot->PosY - plot->SizeY;
}

void CampView::Add(Data::Build* build)
{
    const Data::Slot* plot = Get(build) ? nullptr : SlotExtension::GetSlotByOwnerId(build);
    if (!plot) return;
    BasicGroupView::Add(build);
    CampItemView* view = Get(build);
    if (!view) return;
    view->Object->Name = build->Id.Value();
    view->Place(*plot, animateBuildings);
    auto isBehind = [plot](const auto& other) { return Foot(SlotExtension::GetSlotByOwnerId(other.first)) > Foot(plot); };
    view->Object->SetSiblingIndex(int(std::ranges::count_if(modelToViewDictionary, isBehind)));
}

void CampView::OnStateChange()
{
    BasicGroupView::OnStateChange();
    if (!models) return;
    animateBuildings = true;
    const Data::World* world = Collection::World();
    steamEngine->SetActive(world->UseSteamEngine);
    bottle->SetActive(world->UseBottle);
    package->Object->SetActive(world->UsePackage);
}

}
