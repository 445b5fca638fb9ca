#include "island/map/RevealedArea.h"

#include <fmt/format.h>
#include <gtest/gtest.h>

using namespace Engine;

namespace ThornwakeIsland
{

static std::string Corners(const RevealedArea& area)
{
    std::string words;
    for (const RevealedArea::Point& point : area.Hull()) words += fmt::format("{},{} ", point.Place.X, point.Place.Y);
    return words;
}

TEST(RevealedArea, ReachesAroundItsOutermostPoints)
{
    struct Case
    {
        const char* What;
        std::vector<Vec2> Points;
        const char* Corners;
        size_t Stamps;
        Rect Bounds;
    };
    for (const Case& c : {
             Case{"nothing", {}, "", 0, {}},
             Case{"one place", {{500, 400}}, "500,400 ", 1, {500, 400, 0, 0}},
             Case{"two places, there and back", {{0, 0}, {40, 0}}, "0,0 40,0 ", 16, {0, 0, 40, 0}},
             Case{"three in a line", {{0, 0}, {40, 0}, {80, 0}}, "0,0 80,0 ", 36, {0, 0, 80, 0}},
             Case{"a square and its middle", {{40, 40}, {0, 0}, {20, 20}, {40, 0}, {0, 40}}, "0,0 40,0 40,40 0,40 ", 32, {0, 0, 40, 40}},
         })
    {
        RevealedArea area;
        for (Vec2 point : c.Points) area.Add(point);
        EXPECT_EQ(Corners(area), c.Corners) << c.What;
        EXPECT_EQ(area.Stamps().size(), c.Stamps) << c.What;
        EXPECT_EQ(area.Bounds(), c.Bounds) << c.What;
    }
}

TEST(RevealedArea, IsClearWhereSomebodyWas)
{
    RevealedArea area;
    EXPECT_FALSE(area.IsClear({500, 500}));
    for (Vec2 corner : {Vec2{0, 0}, Vec2{1000, 0}, Vec2{0, 1000}}) area.Add(corner);
    area.AddIsle({1500, 1500}, 300);
    struct Case
    {
        const char* What;
        Vec2 Place;
        bool IsClear;
    };
    for (const Case& c : {Case{"between places", {300, 300}, true}, Case{"beside one", {-40, 0}, true},
                          Case{"on an isle", {1400, 1500}, true}, Case{"out at sea", {900, 900}, false}})
        EXPECT_EQ(area.IsClear(c.Place), c.IsClear) << c.What;
}

TEST(RevealedArea, StampsGrowFromEndToEndAndAreSmallerInTheMiddleOfALongWay)
{
    RevealedArea area;
    area.Add({0, 0}, 100);
    area.Add({400, 0}, 300);
    std::vector<Rect> stamps = area.Stamps();
    EXPECT_NEAR(stamps.front().Width, 101, 2);
    EXPECT_NEAR(stamps[49].Width, 100, 2); // half of 200
    EXPECT_NEAR(stamps[97].Width, 295, 5);

    // On a very long way the middle would turn inside out.
    RevealedArea wide;
    wide.Add({0, 0});
    wide.Add({1600, 0});
    for (const Rect& stamp : wide.Stamps()) EXPECT_GE(stamp.Width, 0);
    EXPECT_NEAR(wide.Stamps()[199].Width, 128, 1);
}

TEST(RevealedArea, HidesTheWaterOnTheWayToAnIsle)
{
    RevealedArea area;
    area.Add({420, 30}, 20);
    area.AddIsle({400, 0}, 100); // it lies there
    EXPECT_EQ(Corners(area), "");
    area.Add({0, 0});
    EXPECT_EQ(Corners(area), "0,0 ");
    EXPECT_EQ(area.Stamps(), (std::vector<Rect>{{350, -50, 100, 100}, {410, 20, 20, 20}, {-64, -64, 128, 128}}));
    EXPECT_EQ(area.Bounds(), (Rect{0, 0, 420, 30}));
}

TEST(RevealedArea, KeepsItsBoundsUntilThereAreNewPoints)
{
    RevealedArea area;
    area.Add({10, 20});
    area.Clear();
    EXPECT_EQ(area.Bounds(), (Rect{10, 20, 0, 0}));
    area.Reach({50, 60}); // before any point
    area.Add({40, 40});
    EXPECT_EQ(area.Bounds(), (Rect{40, 40, 10, 20}));
}

}
