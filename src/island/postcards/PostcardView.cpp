#include "island/postcards/PostcardView.h"

#include "content/language/Localization.h"
#include "content/records/places/Build.h"
#include "content/records/places/Explore.h"
#include "engine/core/tweens/Tweens.h"
#include "engine/draw/Camera.h"
#include "engine/draw/RawImage.h"
#include "engine/draw/driver/RenderTexture.h"
#include "engine/draw/pictures/Assets.h"
#include "engine/letters/Label.h"
#include "island/camp/CampView.h"
#include "island/map/ExploreMapView.h"
#include "island/postcards/Postcard.h"
#include "rules/helpers/LocationExtension.h"
#include "rules/helpers/SlotExtension.h"
#include "ui/dialogs/GameNavigation.h"
#include "ui/views/GameMember.h"

#include <algorithm>

namespace ThornwakeIsland
{

using namespace Engine;

PostcardView::PostcardView() = default;
PostcardView::~PostcardView() = default;

void PostcardView::OnCreate()
{
    instance = this;
    picture = std::make_unique<RenderTexture>(int(view->Object->Size().X), int(view->Object->Size().Y));
    camera->Target = picture.get();
    Object->SetActive(false);
    GameNavigation::onBack.Add(this,
                               [this](Node* closing)
                               {
                                   if (closing == Object) Close();
                               });
}

void PostcardView::Show(const Postcard& card, std::function<void(bool)> then)
{
    onEnd = std::move(then);
    Paint(card);
    words->SetText(Localization::Get(card.Text));
    bar->SetAnchors({0, 0}, {0, 1});
    GameNavigation::AddSheet(Object);
    Object->ToFront();
    Object->SetActive(true);
    Run(Wait());
}

Routine PostcardView::Wait()
{
    co_await Ended(Tweens::Anchors(bar, {0, 0}, {1, 1}, Seconds));
    End(true);
}

void PostcardView::End(bool isWatched)
{
    auto tell = std::exchange(onEnd, nullptr);
    if (!tell) return;
    Tweens::Kill(bar);
    GameNavigation::Remove(Object);
    Object->SetActive(false);
    camera->Subject = nullptr;
    picture->Release();
    tell(isWatched);
}

// ---- The view ----

// A phone that was put away for a moment has lost the picture.
void PostcardView::OnAfterRender(Painter&)
{
    if (camera->Subject && !picture->IsCreated()) camera->Render();
}

void PostcardView::Paint(const Postcard& card)
{
    constexpr Vec2 Palms{926, -1320}; // for scenes without a camp, such as the gallery
    const Data::Base* place = card.Place();
    const Data::Slot* slot = Logic::SlotExtension::GetSlotByOwnerId(place);
    evening->SetActive(false);
    if (!slot || !Is<Data::Build>(place))
        PaintMap(slot ? Vec2{slot->PosX + card.ToTheRight, slot->PosY} : Palms);
    else if (CampView* camp = GameMember::Find<CampView>())
        PaintCamp(*camp->Object, *slot, card.IsEvening);
    else
        PaintMap(Palms);
}

// Places count from the upper left corner of the map, upwards. What a place is known by stands below that, and beside it.
void PostcardView::PaintMap(Vec2 place)
{
    constexpr Vec2 ToMiddle{21, 24};
    const ExploreMapView* island = GameMember::Find<ExploreMapView>(); // as it is now
    const Texture* map = island ? island->terrain->Picture : Assets::Texture("pictures/map.png");
    Vec2 whole{float(map->Width()), float(map->Height())}, size = view->Object->Size(), corner = place + ToMiddle - size / 2;
    view->Picture = map;
    view->UvRect = {corner.X / whole.X, 1 + corner.Y / whole.Y, size.X / whole.X, size.Y / whole.Y};
}

// The player's own, as it is now. The plot lies in the middle, or as near to it as the scenery allows.
void PostcardView::PaintCamp(Node& buildings, const Data::Slot& plot, bool isEvening)
{
    Node& island = *buildings.Parent();
    Rect ground = buildings.LocalRect(), scenery = island.LocalRect();
    Vec2 corner{ground.X + plot.PosX, ground.Y + ground.Height + plot.PosY};
    Vec2 middle = island.ToLocal(buildings.ToWorld({corner.X + plot.SizeX / 2, corner.Y - plot.SizeY / 2})),
         half = view->Object->Size() / 2;
    middle.X = std::clamp(middle.X, scenery.X + half.X, scenery.X + scenery.Width - half.X);
    middle.Y = std::clamp(middle.Y, scenery.Y + half.Y, scenery.Y + scenery.Height - half.Y);

    camera->Object->SetWorldPosition(island.ToWorld(middle));
    camera->HalfHeight = half.Y;
    camera->Subject = &island;
    camera->Render();
    view->Picture = picture.get();
    view->UvRect = {0, 0, 1, 1};
    evening->SetActive(isEvening && Logic::LocationExtension::IsBuilt("build_lighthouse")); // its lamp is drawn into it
    evening->SetPosition(scenery.Center() - middle);
}

}
