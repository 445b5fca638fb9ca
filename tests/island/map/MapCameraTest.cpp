#include "island/map/MapCamera.h"

#include <fmt/format.h>
#include <gtest/gtest.h>

using namespace Engine;

namespace ThornwakeIsland
{

// A map of 1000 x 1000 pixels at half its size, on a screen of 200 x 300. Its middle and 200 pixels around that may stand in
// the middle of the screen.
static MapCamera HalfSize()
{
    MapCamera camera;
    camera.ViewSize = {200, 300};
    camera.MapSize = {1000, 1000};
    camera.Bounds = {300, 300, 400, 400};
    camera.Scale = 0.5f;
    camera.LookAt({500, -500});
    return camera;
}

static void Touch(MapCamera& camera, std::initializer_list<Vec2> places, TouchPhase phase = TouchPhase::Moved)
{
    std::vector<Engine::Touch> fingers;
    for (Vec2 place : places) fingers.push_back({int(fingers.size()), place, phase});
    camera.Follow(fingers);
}

static std::string Words(Vec2 v)
{
    return fmt::format("{} {}", v.X, v.Y);
}

TEST(MapCamera, KnowsHowFarAPositionLiesBeyondTheBounds)
{
    struct Case
    {
        const char* What;
        Vec2 Position, Offset, Reached;
    };
    MapCamera camera = HalfSize(); // positions from -350 to -150, and from 150 to 350
    for (const Case& c : {
             Case{"in the middle", {-250, 250}, {0, 0}, {-250, 250}},
             Case{"on the edge", {-350, 350}, {0, 0}, {-350, 350}},
             Case{"100 beyond it", {-50, 50}, {100, -100}, {-113.0957f, 113.0957f}},
             Case{"beyond one side", {-351, 250}, {-1, 0}, {-350, 250}},
         })
    {
        EXPECT_EQ(Words(camera.CameraOffset(c.Position)), Words(c.Offset)) << c.What;
        EXPECT_NEAR(camera.CameraBind(c.Position).X, c.Reached.X, 0.001) << c.What;
        EXPECT_NEAR(camera.CameraBind(c.Position).Y, c.Reached.Y, 0.001) << c.What;
    }
}

TEST(MapCamera, APinchKeepsWhatIsUnderTheFingersThere)
{
    struct Case
    {
        const char* What;
        float From;             // the scale before
        float Apart, ThenApart; // the fingers
        float Scale;            // the scale after
    };
    for (const Case& c : {
             Case{"closer", 0.35f, 100, 120, 0.42f},
             Case{"no closer than half its size", 0.4f, 100, 300, 0.5f},
             Case{"further away", 0.5f, 100, 80, 0.4f},
             Case{"not so far that it would end on the screen", 0.5f, 200, 20, 0.3f},
             Case{"away from its full size", 1, 100, 80, 0.8f},
             Case{"never beyond where it began", 1, 100, 200, 1},
         })
    {
        MapCamera camera = HalfSize();
        camera.Scale = c.From;
        camera.LookAt({500, -500});
        auto under = [&] { return (Vec2{20, 30} - camera.Position) / camera.Scale; };
        Touch(camera, {{20 - c.Apart / 2, 30}, {20 + c.Apart / 2, 30}}, TouchPhase::Began);
        Vec2 before = under();
        Touch(camera, {{20 - c.ThenApart / 2, 30}, {20 + c.ThenApart / 2, 30}});
        EXPECT_FLOAT_EQ(camera.Scale, c.Scale) << c.What;
        EXPECT_NEAR(under().X, before.X, 3) << c.What; // whole pixels
        EXPECT_NEAR(under().Y, before.Y, 3) << c.What;
    }
}

TEST(MapCamera, LiftingOneFingerOfAPinchGoesOnWithTheOther)
{
    MapCamera camera = HalfSize();
    Touch(camera, {{-50, 0}, {50, 0}}, TouchPhase::Began);
    Touch(camera, {{50, 0}});
    EXPECT_EQ(Words(camera.Position), "-250 250");
    Touch(camera, {{40, 5}});
    EXPECT_EQ(Words(camera.Position), "-260 255");
    Touch(camera, {{-50, 0}, {50, 0}, {60, 60}});
    EXPECT_EQ(Words(camera.Position), "-260 255");
}

TEST(MapCamera, GlidesOnAndIsPulledBack)
{
    MapCamera camera = HalfSize();
    auto glide = [&]
    {
        Touch(camera, {});
        for (int frames = 0; frames < 120; ++frames) camera.Glide();
        return Words(camera.Position);
    };
    auto drag = [&](float step)
    {
        Touch(camera, {{0, 0}}, TouchPhase::Began);
        for (int i = 1; i <= 5; ++i) Touch(camera, {{step * float(i), 0}});
    };

    // Away with the speed of the finger, and slower and slower.
    drag(5);
    EXPECT_EQ(Words(camera.Position), "-225 250");
    EXPECT_EQ(glide(), "-187 250");

    // A finger that rests before it is lifted, and one that only taps, leave the map where it is.
    drag(-5);
    for (int i = 0; i < 5; ++i) Touch(camera, {{-25, 0}}, TouchPhase::Resting);
    EXPECT_EQ(glide(), "-212 250");
    drag(5);
    Touch(camera, {});
    camera.Glide();
    Vec2 caught = camera.Position;
    Touch(camera, {{0, 0}}, TouchPhase::Began);
    EXPECT_EQ(glide(), Words(caught));

    // Back inside, also when the bounds shrink without a finger.
    drag(-80);
    EXPECT_LT(camera.Position.X, -350);
    EXPECT_EQ(glide(), "-350 250");
    camera.Bounds = {500, 500, 0, 0};
    EXPECT_EQ(glide(), "-250 250");
}

}
