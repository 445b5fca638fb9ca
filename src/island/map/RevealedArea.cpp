#include "island/map/RevealedArea.h"

#include <algorithm>
#include <numbers>
#include <tuple>
#include <utility>

namespace ThornwakeIsland
{

using namespace Engine;
using Point = RevealedArea::Point;

void RevealedArea::Clear()
{
    points.clear();
    isles.clear();
    isOutdated = true;
}

void RevealedArea::Reach(Vec2 place)
{
    bool isFirst = std::exchange(isOutdated, false);
    Vec2 least = isFirst ? place : bounds.Min(), most = isFirst ? place : bounds.Max();
    bounds =
        Rect::Between({std::min(least.X, place.X), std::min(least.Y, place.Y)}, {std::max(most.X, place.X), std::max(most.Y, place.Y)});
}

void RevealedArea::AddIsle(Vec2 middle, float size)
{
    Reach(middle);
    isles.push_back({middle, size});
}

void RevealedArea::Add(Vec2 place, float size)
{
    Reach(place);
    points.push_back({place, size});
}

std::vector<Point> RevealedArea::Points(bool areOnIsles) const
{
    std::vector<Point> found;
    for (const Point& point : points)
    {
        auto holdsIt = [&point](const Point& isle) { return (point.Place - isle.Place).Length() < isle.Size / 2; };
        if (std::ranges::any_of(isles, holdsIt) == areOnIsles) found.push_back(point);
    }
    return found;
}

// Above 0 when the way turns left at a.
static float Cross(const Point& o, const Point& a, const Point& b)
{
    Vec2 first = a.Place - o.Place, second = b.Place - o.Place;
    return first.X * second.Y - first.Y * second.X;
}

// One side of the hull, from the first point to the one before the last.
template<class Points> static void AddSide(const Points& sorted, std::vector<Point>& hull)
{
    size_t begin = hull.size();
    for (const Point& point : sorted)
    {
        while (hull.size() >= begin + 2 && Cross(hull[hull.size() - 2], hull.back(), point) <= 0) hull.pop_back();
        hull.push_back(point);
    }
    hull.pop_back();
}

std::vector<Point> RevealedArea::Hull() const
{
    std::vector<Point> sorted = Points(false), hull;
    if (sorted.size() < 3) return sorted;
    std::ranges::sort(sorted, {}, [](const Point& point) { return std::tuple(point.Place.X, point.Place.Y); });
    AddSide(sorted, hull);
    AddSide(std::vector(sorted.rbegin(), sorted.rend()), hull);
    return hull;
}

static Rect Square(Vec2 middle, float size)
{
    return {middle.X - size / 2, middle.Y - size / 2, size, size};
}

// Every few pixels. Stamps change from one end's size to the other's, and are smaller in the middle of a long way.
static void AddBetween(const Point& a, const Point& b, std::vector<Rect>& stamps)
{
    constexpr float Step = 4, Far = 800;
    Vec2 way = b.Place - a.Place;
    int count = std::max(int(std::ceil(way.Length() / Step)), 2) - 1;
    for (int i = 1; i < count; ++i)
    {
        float t = float(i) / float(count), waist = 1 - way.Length() / Far * std::sin(std::numbers::pi_v<float> * t);
        stamps.push_back(Square(a.Place + way * t, std::abs((a.Size + (b.Size - a.Size) * t) * waist)));
    }
}

bool RevealedArea::IsClear(Vec2 place) const
{
    std::vector<Point> hull = Hull();
    bool isInside = hull.size() > 2;
    for (size_t i = 0; isInside && i < hull.size(); ++i) isInside = Cross(hull[i], hull[(i + 1) % hull.size()], {place, 0}) >= 0;
    return isInside || std::ranges::any_of(Stamps(), [place](const Rect& stamp) { return stamp.Contains(place); });
}

std::vector<Rect> RevealedArea::Stamps() const
{
    std::vector<Point> hull = Hull();
    std::vector<Rect> stamps;
    for (const auto& seen : {isles, Points(true)})
        for (const Point& point : seen) stamps.push_back(Square(point.Place, point.Size));
    if (hull.size() == 1)
        stamps.push_back(Square(hull.front().Place, Usual));
    else
        for (size_t i = 0; i < hull.size(); ++i) AddBetween(hull[i], hull[(i + 1) % hull.size()], stamps);
    return stamps;
}

}
