#include "shop/ResourceListView.h"

#include "content/records/items/ResourceId.h"
#include "engine/core/tweens/Tweens.h"
#include "engine/layout/LayoutElement.h"
#include "shop/ShopView.h"
#include "ui/device/DeviceHelper.h"
#include "ui/game/Game.h"
#include "ui/views/GameMember.h"

namespace ThornwakeIsland
{

using namespace Engine;

void ResourceListView::OnCreate()
{
    BasicGroupView::OnCreate();
    GameMember::Join(Place::ResourcesView, this);
    auto device = DeviceHelper::LayoutType();
    bool hasNotch = device == DeviceHelper::IphoneDynamicIsland || device == DeviceHelper::IPhoneNotchX;
    if (hasNotch) Object->SetPosition(Object->Position() + Vec2{0, 7});
}

bool ResourceListView::CreationChecker(Data::Resource* resource)
{
    return ResourceId::PlaceOf(resource->Id.View()) >= 0;
}

bool ResourceListView::VisibiltyChecker(Data::Resource* resource)
{
    return !Logic::LockExtension::IsLocked(resource) && CreationChecker(resource);
}

const std::string& ResourceListView::TemplateOf(const Data::Resource* resource) const
{
    return resource->Id == ResourceId::GEM ? groupViewNameGems : groupViewName;
}

// While the game is played, the other counters slowly make room for a new one.
void ResourceListView::Add(ResourceView* view)
{
    bool isNew = std::ranges::find(viewList, view) == viewList.end();
    BasicGroupView::Add(view);
    if (!isNew || !Game::IsReady()) return;
    auto* room = view->Object->Get<LayoutElement>();
    Tweens::Run(room, 0, 1, 0.3f,
                [room, min = room->Min.X, preferred = room->Preferred.X](float share)
                {
                    room->Min.X = min * share;
                    room->Preferred.X = preferred * share;
                })
        .SetEase(Ease::OutSine);
}

void ResourceListView::ProcessViews()
{
    if (viewList.empty()) return;
    std::ranges::stable_sort(viewList, {}, [](const ResourceView* view) { return ResourceId::PlaceOf(view->Model()->Id.View()); });
    for (size_t i = 0; i < viewList.size(); ++i) viewList[i]->Object->SetSiblingIndex(int(i));
    for (ResourceView* view : viewList) view->plus->SetActive(GameMember::Find<ShopView>());
}

void ResourceListView::OnClick(const ResourceView& view)
{
    bool isGem = view.Model() && view.Model()->Id == ResourceId::GEM;
    if (ShopView* shop = GameMember::Find<ShopView>()) shop->Open(isGem ? Data::ShopItemType::Gem : Data::ShopItemType::Resource);
}

ResourceView* ResourceListView::GetView(Data::Resource* resource)
{
    OnStateChange();
    ResourceView* view = Get(resource);
    if (view) view->Delay(2.5f);
    return view;
}

}
