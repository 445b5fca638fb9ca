#pragma once

#include "island/map/ExploreHandleView.h"
#include "island/map/ExploreView.h"
#include "island/map/MapCamera.h"
#include "island/map/MapPainter.h"
#include "island/map/RevealedArea.h"
#include "services/social/FriendIslands.h"
#include "ui/dials/VerticalDialView.h"

namespace Engine
{
class Camera;
class RawImage;
}

namespace ThornwakeIsland
{

// The map of the island, which is also the dial of exploring: it comes down over the whole screen, fingers move and
// pinch it, and the chosen place stands in the handle at its lower edge. What the player hasn't seen yet lies under fog.
class ExploreMapView : public VerticalDialView<Data::Explore, ExploreView>, public Engine::DragHandler
{
    using Dial = VerticalDialView;

public:
    using Dial::Focus, Dial::Refresh, Dial::Select;

    // Set by the scene.
    ExploreHandleView* handleView = nullptr;
    Engine::Node* handleContainer = nullptr;                        // the handle hangs at its lower edge
    Engine::Camera *guiCamera = nullptr, *mapCamera = nullptr;      // only one of them is on while nothing moves
    Engine::Node* viewport = nullptr;                               // what comes down
    Engine::RawImage* terrain = nullptr;                            // fills it with the map
    Engine::Node* content = nullptr;                                // as large as the map: the markers stand here
    const Engine::Texture *baseMap = nullptr, *winterMap = nullptr; // the island, and the same in snow
    std::vector<Engine::Node*> signs;                               // on the map; they keep their size

    // For a place where something was found: the handle shows it, and then the icon of what was
    // found can fly away. Does nothing without a map.
    static void ShowFinder(Data::Explore* site);

    // Shows the map around a place in a picture. False where no such place is to be seen.
    bool SnapshotThumb(std::string_view place, Engine::RawImage& picture) const;

    void Focus(ExploreView* view) override;
    void Focus(Data::Explore* site) override;

    // Looks anew at what the player knows of the island: that much is seen, and that far the map goes.
    void UpdateFogOfWar();
    bool IsClear(Engine::Vec2 place) const { return !useFogOfWar || revealed.IsClear(place); } // in pixels from the map's upper left corner

    // Whether fog hides the rest. Whoever draws the map, or places something there, takes it away.
    bool HasFogOfWar() const { return useFogOfWar; }
    void SetFogOfWar(bool on);

    // Call it when something on the map has changed: all of it is brought up to date. Does nothing without a map.
    static void ShowChange();

    void OnCreate() override;
    void Init() override;
    void Load() override;
    void Unload() override;
    void UpdateTags() override;
    void OnFrame() override;
    void OnLateFrame() override;
    void OnResize() override;
    void OnAfterRender(Engine::Painter& painter) override;

protected:
    bool VisibiltyChecker(Data::Explore* site) override;
    void ProcessModels() override;
    void ProcessViews() override;
    const std::string& TemplateOf(const Data::Explore* site) const override;
    void Add(Data::Explore* site) override;
    using Dial::Add;
    void AutoSelect() override;
    void OnStateChange() override;
    void Tick() override {} // markers tell no times

    Engine::Routine OpenDialAnimation() override, CloseDialAnimation() override;
    Engine::Routine OpenHandleAnimation() override, CloseHandleAnimation() override;
    void OnDialMoved() override;

private:
    void UpdateTerrain();
    float LowerEdge() const; // where the handle hangs while the map is open
    void FollowFingers();
    void SnapshotThumb(const ExploreView& view);
    void SnapshotThumb(const ExploreView& view, Engine::RawImage& picture) const;
    void OnAdded(Data::Base* object);
    void OnRemoved(Data::Base* object);

    void FindNewLocationAndHideIt();
    Engine::Routine PlayShowNewLocationIfPossible();
    Engine::Routine FlyTo(Engine::Vec2 place);
    void BreakOffReveal();
    void EndReveal();

    MapCamera camera;
    MapPainter painter;
    RevealedArea revealed;
    bool useFogOfWar = true;
    FriendIslands friends;
    std::shared_ptr<Engine::PixelTexture> friendsPicture; // while the handle shows it
    std::vector<MapChunk> chunks;                         // of which the map is painted
    std::vector<Engine::Touch> fingers;                   // kept from frame to frame, so that it needs no new memory

    Engine::Ref<ExploreView> newExploreView; // waits to be shown
    Engine::RoutineHandle revealing;
};

}
