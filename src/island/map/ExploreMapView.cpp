#include "island/map/ExploreMapView.h"

#include "content/records/game/World.h"
#include "engine/core/Time.h"
#include "engine/core/tweens/Tweens.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/RawImage.h"
#include "engine/draw/pictures/Texture.h"
#include "engine/letters/Marks.h"
#include "island/map/FriendItemView.h"
#include "island/map/MapVisitor.h"
#include "rules/events/LiveEvents.h"
#include "rules/helpers/SlotExtension.h"
#include "rules/hunt/HuntData.h"
#include "rules/managers/ExploreManager.h"
#include "ui/dialogs/GameNavigation.h"
#include "ui/effects/ImageEffectDistort.h"
#include "ui/game/Game.h"
#include "ui/motion/AnimationSequence.h"
#include "ui/views/GameMember.h"

namespace ThornwakeIsland
{

using namespace Engine;
using namespace Logic;

// A friend's island is called after them.
static void DescribeFriend(const Data::Explore& site, PlaceWords& words)
{
    const FriendConnection* owner = FriendIslands::OwnerOf(&site);
    if (owner && !owner->name.empty()) words.Name = Marks::Escape(owner->name);
    if (Sprite* face = FriendIslands::FaceOf(&site)) words.Picture = face;
}

static bool MustBeWanted(const ExploreView* marker)
{
    return std::ranges::any_of(MapVisitor::All(), [marker](auto& visitor) { return visitor.MustBeWanted(*marker->Model()); });
}

void ExploreMapView::OnCreate()
{
    GameMember::Join(Place::ExploreView, this);
    MapVisitor::Join(this, {.Describe = &DescribeFriend});
    baseHandleView = handleView;
    camera.MapSize = {MapPainter::Size, MapPainter::Size};
    chunks = {{{0, 0, MapPainter::Size, MapPainter::Size}, baseMap}};
    terrain->Picture = handleView->thumbImage->Picture = &painter.Map();
    terrain->Material = painter.Terrain();
    Data::Collection::OnAdded.Add(this, &ExploreMapView::OnAdded);
    Data::Collection::OnRemoved.Add(this, &ExploreMapView::OnRemoved);
    Dial::OnCreate();
}

void ExploreMapView::Init()
{
    Dial::Init();
    handleStartDistance = 130; // with the tag that hangs below it
    durationDialShow = durationDialHide = durationHandleShow = durationHandleHide = 0.75f;
}

void ExploreMapView::Load()
{
    Dial::Load();
    friends.Load();
}

void ExploreMapView::Unload()
{
    friends.Unload();
    revealing.Stop();
    newExploreView = nullptr;
    Dial::Unload();
}

// ---- Markers ----

bool ExploreMapView::VisibiltyChecker(Data::Explore* site)
{
    if (Is<Data::FriendExplore>(site) && !SlotExtension::HasSlot(site)) return false; // the map has no room for it
    return !LockExtension::IsLocked(site) && (!LockExtension::IsBlacklisted(site) || Is<Data::HuntExplore>(site));
}

void ExploreMapView::ProcessModels()
{
    ExploreManager::Prepare();
    friends.Settle();
}

// Friends' islands and hunts come and go while the game is played. They have no landmark of their own.
static bool ComesAndGoes(const Data::Base* object)
{
    return Is<Data::FriendExplore>(object) || Is<Data::HuntExplore>(object);
}

void ExploreMapView::OnAdded(Data::Base* object)
{
    if (!models || !ComesAndGoes(object)) return;
    models->push_back(As<Data::Explore>(object));
    Refresh();
}

void ExploreMapView::OnRemoved(Data::Base* object)
{
    if (!models || !ComesAndGoes(object)) return;
    auto* site = As<Data::Explore>(object);
    if (Is<Data::FriendExplore>(object)) SlotExtension::Release(object);
    std::erase(*models, site);
    Drop(site);
    if (site == currentModel) Select();
    Refresh();
}

const std::string& ExploreMapView::TemplateOf(const Data::Explore* site) const
{
    static const std::string Friend = "FriendItemView", Hunt = "HuntItemView";
    return Is<Data::FriendExplore>(site) ? Friend : Is<Data::HuntExplore>(site) ? Hunt : Dial::TemplateOf(site);
}

void ExploreMapView::ProcessViews()
{
    for (const auto& [site, marker] : modelToViewDictionary)
        if (auto* island = dynamic_cast<FriendItemView*>(marker))
        {
            island->SetConnection(FriendIslands::OwnerOf(site));
            island->SetSlot(nullptr); // it is looked up anew
        }
}

void ExploreMapView::Add(Data::Explore* site)
{
    if (Get(site)) return;
    Dial::Add(site);
    ExploreView* marker = Get(site);
    Data::Slot* slot = SlotExtension::GetSlotByOwnerId(site);
    if (!marker || !slot) return;
    SlotExtension::SetOwner(slot, site);
    marker->SetSlot(slot);
}

void ExploreMapView::AutoSelect()
{
    if (Data::Explore* chosen = LoadCurrent())
    {
        if (VisibiltyChecker(chosen))
        {
            if (chosen != currentModel && Get(chosen)) Select(chosen);
            return;
        }
        SaveCurrent(nullptr);
    }
    if (auto first = std::ranges::find_if_not(viewList, &MustBeWanted); first != viewList.end()) Select((*first)->Model());
}

// A hunt is news when somebody is at home.
static bool IsNews(const ExploreView* marker)
{
    const Data::Explore* site = marker->Model();
    return site->IsNew && (!Is<Data::HuntExplore>(site) || HuntState::Current.Type == HuntStateType::Active);
}

// What is new is marked on the handle while the map is closed, and always on the map.
void ExploreMapView::UpdateTags()
{
    auto typeOf = [](ExploreView* marker)
    {
        const Data::Explore* site = marker->Model();
        return Is<Data::HuntExplore>(site) ? TagType::Hunt : Is<Data::PirateExplore>(site) ? TagType::Pirates : TagType::Normal;
    };
    constexpr Vec2 BelowThePicture{-78, 0}; // the handle's title comes out in the middle
    const TagPlace belowTheHandle{.Side = type, .Least = 5, .Most = 15, .Offset = BelowThePicture};
    auto news = std::ranges::find_if(viewList, &IsNews);
    if (!IsOpen() && news != viewList.end())
        handleTagManager.Mark(true, nullptr, *handleView->Object, belowTheHandle, typeOf(*news));
    else
        handleTagManager.RemoveTag(nullptr);
    for (ExploreView* marker : viewList)
        groupTagManager.Mark(IsNews(marker), marker, *marker->GetTagParent(), {.Side = GroupOrientation::Bottom, .Least = 12, .Most = 17},
                             typeOf(marker));
}

// ---- The chosen one ----

void ExploreMapView::OnStateChange()
{
    Dial::OnStateChange();
    UpdateFogOfWar();
}

void ExploreMapView::Focus(Data::Explore* site)
{
    Dial::Focus(site);
    if (ExploreView* marker = site ? Get(site) : nullptr) SnapshotThumb(*marker);
}

void ExploreMapView::ShowFinder(Data::Explore* site)
{
    ExploreMapView* map = GameMember::Find<ExploreMapView>();
    if (!map) return;
    AnimationSequence::Add(map, map->SelectDelay(site, 0));
    if (!LockExtension::IsLocked(site)) AnimationSequence::Add(map, map->FocusDelay(site, 0));
    AnimationSequence::Add(map, map->handleView->RefreshDelay(0, 0.2f));
}

void ExploreMapView::Focus(ExploreView* marker)
{
    SnapshotThumb(*marker);
    UpdateTags(); // it isn't new any more
    Dial::Focus(marker);
    mapCamera->Object->Get<ImageEffectDistort>()->StartIt(mapCamera->WorldToScreen(marker->Object->ToWorld({16, -16})));
}

// Shows the map around a marker in the handle; of a friend's island, the friend's picture or the island.
void ExploreMapView::SnapshotThumb(const ExploreView& marker)
{
    const FriendConnection* owner = FriendIslands::OwnerOf(marker.Model());
    friendsPicture = owner ? owner->image : nullptr;
    if (friendsPicture)
    {
        handleView->thumbImage->Picture = friendsPicture.get();
        handleView->thumbImage->UvRect = {0, 0, 1, 1};
        return;
    }
    const Sprite* island = Is<Data::FriendExplore>(marker.Model()) ? Data::Collection::GetIcon(marker.Model()) : nullptr;
    if (island)
    {
        handleView->thumbImage->Picture = island->Page;
        Vec2 share = handleView->thumbImage->Object->Size() / island->Size; // of a picture that is larger; its middle
        Vec2 part = Vec2{island->Uv.Width, island->Uv.Height} * share;
        handleView->thumbImage->UvRect = {island->Uv.Center().X - part.X / 2, island->Uv.Center().Y - part.Y / 2, part.X, part.Y};
        return;
    }
    SnapshotThumb(marker, *handleView->thumbImage);
}

void ExploreMapView::SnapshotThumb(const ExploreView& marker, RawImage& picture) const
{
    const Vec2 map = camera.MapSize, size = picture.Object->Size();
    const Vec2 larger = size - handleView->thumbImage->Object->Size(); // on all sides
    const Vec2 place = marker.Object->Position() + larger * Vec2{-0.5f, 0.5f};
    picture.Picture = &painter.Map();
    picture.UvRect = {std::ceil(place.X) / map.X, std::ceil(place.Y - size.Y) / map.Y + 1, size.X / map.X, size.Y / map.Y};
}

bool ExploreMapView::SnapshotThumb(std::string_view place, RawImage& picture) const
{
    const ExploreView* marker = Get(Data::Collection::GetObject<Data::Explore>(place));
    if (marker) SnapshotThumb(*marker, picture);
    return marker;
}

// ---- What is seen of the map ----

// Around hunts and pirates the map stays clear also while nobody can go there.
static bool IsInSight(const Data::Explore* site)
{
    if (Is<Data::FriendExplore>(site)) return FriendIslands::IsInSight(site);
    return !LockExtension::IsBlacklisted(site) || Is<Data::HuntExplore>(site) || Is<Data::PirateExplore>(site);
}

void ExploreMapView::UpdateFogOfWar()
{
    constexpr Vec2 Middle{16, 16}; // of a marker's place
    revealed.Clear();
    for (const auto& [site, marker] : modelToViewDictionary)
        if (IsInSight(site)) revealed.Add(Middle + marker->Object->Position() * Vec2{1, -1});
    for (const MapVisitor& visitor : MapVisitor::All()) visitor.Uncover(revealed);
    camera.Bounds = revealed.Bounds();
}

void ExploreMapView::SetFogOfWar(bool on)
{
    useFogOfWar = on;
    terrain->Material = on ? painter.Terrain() : nullptr;
}

void ExploreMapView::ShowChange()
{
    ExploreMapView* map = GameMember::Find<ExploreMapView>();
    if (!map) return;
    map->UpdateFogOfWar();
    map->Refresh();
}

void ExploreMapView::UpdateTerrain()
{
    camera.ViewSize = Object->Size();
    content->SetPosition(camera.Position + Vec2{0, camera.ViewSize.Y / 2});
    content->SetScale({camera.Scale, camera.Scale});
    for (Node* sign : signs) sign->SetScale({1 / camera.Scale, 1 / camera.Scale});
    terrain->UvRect = camera.Window(terrain->Object->Size());
}

void ExploreMapView::OnAfterRender(Painter& into)
{
    chunks.resize(1); // the island; others lie over it
    chunks.front().Picture = LiveEvents::IsSnowing() ? winterMap : baseMap;
    for (const MapVisitor& visitor : MapVisitor::All()) visitor.Draw(chunks);
    painter.PaintMap(into, chunks);
    if (canvas->Enabled()) painter.PaintFog(into, revealed);
}

// ---- Fingers ----

void ExploreMapView::OnFrame()
{
    if (!canvas->Enabled()) return;
    Dial::OnFrame();
    const MapVisitor* news = MapVisitor::WithNews();
    bool isFree = GameNavigation::Count() <= 1 && !(news && news->HoldsMap); // nothing lies above the map
    if (isFree) FollowFingers();
}

void ExploreMapView::FollowFingers()
{
    fingers = Touches();
    for (Touch& finger : fingers) mapCamera->ScreenToLocal(*viewport, finger.Position, finger.Position);
    if (fingers.size() > 1) TakeBack();
    if (!fingers.empty() && revealing.IsRunning() && !MapVisitor::WithNews()) EndReveal();
    camera.Follow(fingers);
}

void ExploreMapView::OnLateFrame()
{
    Dial::OnLateFrame();
    if (!canvas->Enabled()) return;
    camera.Glide();
    UpdateTerrain();
}

// ---- Coming down, and going up ----

// Each of its movements takes the place of the one before.
static void Slide(Node* node, float y, float seconds)
{
    Tweens::Kill(node);
    Tweens::Move(node, {0, y}, seconds).SetEase(Ease::InOutBack);
}

float ExploreMapView::LowerEdge() const
{
    constexpr float HandleOffset = 7;
    return handleContainer->Size().Y - Object->Size().Y + HandleOffset;
}

void ExploreMapView::OnResize()
{
    if (strip.IsOpen()) handleView->Object->SetPosition({0, LowerEdge()});
}

Routine ExploreMapView::OpenDialAnimation()
{
    Input::MultiTouch = true;
    mapCamera->SetEnabled(true);
    Game::SetCurrentCamera(nullptr);
    handleCanvas->View = mapCamera;
    handleCanvas->Order = 106;
    co_await NextFrame();
    if (ExploreView* chosen = CurrentView()) camera.LookAt(chosen->Object->BoundsIn(*content).Center());
    co_await Dial::OpenDialAnimation();
    FindNewLocationAndHideIt();
    Tweens::Kill(viewport);
    viewport->SetPosition({0, Object->Size().Y});
    co_await NextFrame();
    canvas->SetEnabled(true);
    Slide(viewport, 0, durationDialShow);
    Slide(handleView->Object, LowerEdge(), durationDialShow);
    co_await Wait(durationDialShow);
    co_await NextFrame();
    Game::SetCurrentCamera(mapCamera);
    guiCamera->SetEnabled(false);
}

Routine ExploreMapView::CloseDialAnimation()
{
    Input::MultiTouch = false;
    handleCanvas->View = guiCamera;
    guiCamera->SetEnabled(true);
    Game::SetCurrentCamera(nullptr);
    BreakOffReveal(); // what wasn't seen yet is new also next time
    co_await Dial::CloseDialAnimation();
    Slide(viewport, Object->Size().Y, durationDialHide);
    Slide(handleView->Object, handleEndDistance, durationHandleHide);
    co_await Wait(durationHandleHide);
    co_await NextFrame();
    canvas->SetEnabled(false);
    mapCamera->SetEnabled(false);
    handleCanvas->Order = 6;
}

void ExploreMapView::OnDialMoved()
{
    if (strip.IsOpen()) Run(revealing, PlayShowNewLocationIfPossible());
    Dial::OnDialMoved();
}

Routine ExploreMapView::OpenHandleAnimation()
{
    co_await Dial::OpenHandleAnimation();
    Slide(handleView->Object, handleEndDistance, durationHandleShow);
    co_await Wait(durationHandleShow);
}

Routine ExploreMapView::CloseHandleAnimation()
{
    co_await Dial::CloseHandleAnimation();
    Slide(handleView->Object, handleStartDistance, durationHandleHide);
    co_await Wait(durationHandleShow);
}

// ---- New places ----

void ExploreMapView::FindNewLocationAndHideIt()
{
    if (MapVisitor::WithNews()) return;
    auto isFound = [](ExploreView* marker)
    {
        const Data::Explore* site = marker->Model();
        return site->IsNew && !ComesAndGoes(site) && !Is<Data::PirateExplore>(site);
    };
    auto found = std::ranges::find_if(viewList, [=](ExploreView* marker) { return isFound(marker) && MustBeWanted(marker); });
    if (found == viewList.end()) found = std::ranges::find_if(viewList, isFound);
    if (found == viewList.end()) return;
    newExploreView = *found;
    newExploreView->Hide();
}

Routine ExploreMapView::PlayShowNewLocationIfPossible()
{
    if (const MapVisitor* news = MapVisitor::WithNews())
    {
        co_await FlyTo(news->NewsAt()->Position());
        if ((news = MapVisitor::WithNews())) co_await news->ShowNews();
        co_return;
    }
    auto isHunt = [](const ExploreView* marker) { return Is<Data::HuntExplore>(marker->Model()) && IsNews(marker); };
    auto hunt = std::ranges::find_if(viewList, isHunt);
    const ExploreView* shown = newExploreView ? newExploreView.Get() : hunt != viewList.end() ? *hunt : nullptr;
    if (shown) co_await FlyTo(shown->Object->Position());
    EndReveal();
}

// Brings a point of the map into the middle, and the map to its full size.
Routine ExploreMapView::FlyTo(Vec2 place)
{
    constexpr float Seconds = 2;
    Vec2 start = camera.Middle();
    float scale = camera.Scale;
    for (float time = 0; time < Seconds;)
    {
        time += Time::Delta();
        float way = Ease::At(Ease::InOutQuad, std::min(time / Seconds, 1.0f));
        camera.Scale = scale + (1 - scale) * way;
        camera.LookAt(start + (place - start) * way);
        co_await NextFrame();
    }
}

void ExploreMapView::BreakOffReveal()
{
    revealing.Stop();
    if (newExploreView) newExploreView->PlayShowNewAnimation();
    newExploreView = nullptr;
}

void ExploreMapView::EndReveal()
{
    BreakOffReveal();
    for (const MapVisitor& visitor : MapVisitor::All()) visitor.OnArrival();
}

}
