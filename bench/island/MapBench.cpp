/*
 * Measures the map of the island in two ways: the view with its many places, and the fog painted
 * by itself. For the view, the gallery is loaded, copies of one place are added to the collection,
 * all are unlocked, and only then is the map built and opened. The fog needs a real driver but no
 * scene, and is painted in turn for two different areas.
 */
#include "Measure.h"

#include "content/records/places/Explore.h"
#include "content/store/Collection.h"
#include "engine/core/Stage.h"
#include "engine/draw/Camera.h"
#include "engine/draw/driver/Drawing.h"
#include "engine/draw/driver/GlDrawer.h"
#include "island/map/ExploreMapView.h"
#include "rules/helpers/LockExtension.h"
#include "scenes/Register.h"
#include "scenes/island/Canvases.h"
#include "ui/views/GameMember.h"

#include <GLES3/gl3.h>
#include <fmt/format.h>
#include <stdexcept>

using namespace Engine;
using namespace ThornwakeIsland;
using Data::Collection;

// All that can be explored is open, and much more. The gallery brings the game.
static ExploreMapView& OpenMap(Stage& stage, int places)
{
    RegisterScenes();
    stage.Load("gallery");
    const auto* model = Collection::GetObject<Data::Explore>("explore_beach");
    for (int i = 0; i < places; ++i)
    {
        auto* site = New<Data::Explore>(*model);
        // The copy starts with the beach's id and needs its own before it is added, otherwise all
        // of them would come in under one name.
        site->Id = fmt::format("explore_{}", i);
        Collection::AddObject(site);
    }
    // Runs after the copies are in, so that it reaches the gallery's own places and the new ones
    // alike.
    for (Data::Explore* site : Collection::GetGroup<Data::Explore>("explore")) Logic::LockExtension::Unlock(site);

    stage.Add("island",
              [](Node& root)
              {
                  auto camera = [&](const char* name) { return &root.AddChild(name).Add<Camera>(); };
                  // Values in braces are evaluated from left to right, so the main camera is added
                  // before that of the map. The last place is for a build camera, which isn't
                  // needed here.
                  IslandScreen::AddMap(root, {camera("main"), camera("map"), nullptr});
              });
    ExploreMapView& map = *GameMember::Find<ExploreMapView>();
    map.Init();
    map.Load();
    stage.Run(1);
    map.Open();
    stage.Run(3);
    return map;
}

MEASURE(Map)
{
    Stage stage;
    ExploreMapView& map = OpenMap(stage, 120);
    stage.Press({0, 0});
    stage.Move({60, 40}, 0.1);
    stage.Release();
    stage.Run(60); // until the question of the gallery has gone, whose price is written each second
    Bench::AtMost("a frame of the open map at rest, after a drag", Bench::Milliseconds([&] { stage.Step(); }), "ms", 0.6);
    Bench::AtMost("what it allocates", Bench::Allocations([&] { stage.Step(); }), "times", 0);

    auto lookAnew = [&]
    {
        map.Refresh();
        map.OnLateFrame();
    };
    Bench::AtMost("the map looked at anew, with 120 places", Bench::Milliseconds(lookAnew), "ms", 0.2);
}

MEASURE(Fog)
{
    Stage stage;
    Drawing::Current().Use(GlDrawer::WithoutWindow());
    // The painting below ends with a call to OpenGL, which needs a driver's context.
    if (!Drawing::Current().Driver()) throw std::runtime_error("there is no driver");
    Painter painter;
    MapPainter map;
    RevealedArea half, whole; // of the island
    for (Vec2 place : {Vec2{560, 1040}, {900, 880}, {960, 1400}, {560, 1270}}) half.Add(place);
    for (Vec2 place : {Vec2{560, 1040}, {900, 880}, {1600, 700}, {1500, 1500}, {1100, 1800}, {560, 1270}}) whole.Add(place);
    // A first painting outside the clock, so that the first timed round already finds a fog to
    // change.
    map.PaintFog(painter, half);

    bool isWhole = false;
    auto clear = [&]
    {
        // Turned over in each round, so that the area is never the one painted last. The first
        // round goes from half to whole.
        isWhole = !isWhole;
        map.PaintFog(painter, isWhole ? whole : half);
        // OpenGL may only queue its commands. Waiting for them puts the painting itself into the
        // time, not just the asking.
        glFinish();
    };
    Bench::AtMost("the fog painted anew, when more of the island is seen", Bench::Milliseconds(clear), "ms", 2);
    // The flag still names the area painted last, however many rounds there were, so nothing has
    // changed. The limit of 100 nanoseconds leaves no room for painting.
    Bench::AtMost("the fog left as it is", Bench::Milliseconds([&] { map.PaintFog(painter, isWhole ? whole : half); }), "ms", 0.0001);
}
