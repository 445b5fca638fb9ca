#include "hunt/HuntHandle.h"

#include "content/records/items/Item.h"
#include "content/records/items/ResourceId.h"
#include "content/records/places/Explore.h"
#include "content/store/Collection.h"
#include "engine/letters/Label.h"
#include "hunt/HuntManager.h"
#include "hunt/HuntScoreView.h"
#include "island/map/ExploreHandleView.h"
#include "island/map/MapVisitor.h"
#include "rules/helpers/ItemExtension.h"
#include "rules/shop/ShopManager.h"
#include "ui/stats/RushStatView.h"
#include "ui/stats/TimeStatView.h"

#include <utility>

namespace ThornwakeIsland
{

using namespace Engine;
using Logic::HuntState, Logic::HuntStateType;

void HuntHandle::OnCreate()
{
    clock = stats.emplace(times).Add<TimeStatView>();
    button = Stats(handle->enemyStats).Add<RushStatView>();
    HuntManager::onStateChange.Add(this, &HuntHandle::OnHunt);
    MapVisitor::Join(this, {.MustBeWanted = [](const Data::Explore& site) { return Is<Data::HuntExplore>(&site); },
                            .ShowOnHandle = [this](const Data::Explore& site) { return Show(site); }});
}

bool HuntHandle::Show(const Data::Explore& site)
{
    const HuntState& state = HuntManager::GetState();
    const bool isHunt = handle->Opponent() && Is<Data::HuntExplore>(&site) && state.Data, isActive = state.Type == HuntStateType::Active;
    score->SetTier(isHunt ? state.Data->Tier : 0);
    times->SetActive(isHunt && (isActive || state.Type == HuntStateType::Waiting));
    if (isHunt) ShowTime(state);
    if (!isHunt || state.Type != HuntStateType::Waiting) button->Clear();
    if (!isHunt || isActive) return false;
    ShowWaiting(state);
    return true;
}

void HuntHandle::ShowWaiting(const HuntState& state)
{
    handle->nameText->SetText("???");
    handle->ShowPicture(Data::Collection::GetIcon("hunt_map_shield_ui"));
    if (state.Type != HuntStateType::Waiting) return;
    auto price = [cost = state.Settings->rushCost] { return ShopManager::Gems(-cost); };
    auto rush = [](const Data::ItemModifier& gems)
    {
        Logic::ItemExtension::Change(gems.Item, {.Current = gems.Current}, Logic::ResourceChangeType::Cost, "Hunt", ResourceId::GEM);
        HuntManager::RushFull();
    };
    button->Offer(nullptr, price, rush);    // nobody knows yet who will be at home
    if (!button->IsShown()) button->Show(); // the handle is redrawn whenever a workshop yields something
}

void HuntHandle::OnHunt(const HuntState& state)
{
    if (!Is<Data::HuntExplore>(handle->Model())) return;
    if (state.Type != shown) return handle->Refresh();
    ShowTime(state);
}

void HuntHandle::ShowTime(const HuntState& state)
{
    if (std::exchange(shown, state.Type) != state.Type) clock->ResetTickTime();
    clock->SetTime(state.TimeRemaining, state.TimeTotal, false);
}

}
