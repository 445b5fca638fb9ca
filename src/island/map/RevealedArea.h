#pragma once

#include "engine/core/Maths.h"

#include <vector>

namespace ThornwakeIsland
{

// What the player has seen of the island: the surroundings of some points, and everything between them. Places are pixels of
// the map from its upper left corner, y downwards.
class RevealedArea
{
public:
    struct Point
    {
        Engine::Vec2 Place;
        float Size; // how wide it is seen around it
        friend bool operator==(const Point&, const Point&) = default;
    };

    static constexpr float Usual = 128; // size of what is seen around a place

    void Clear() { points.clear(); } // the bounds stay until there is a new point
    void Add(Engine::Vec2 place, float size = Usual);

    const std::vector<Point>& Points() const { return points; }
    Engine::Rect Bounds() const { return bounds; } // of all points

    std::vector<Point> Hull() const; // the outermost points, one after the other; both when there are only two

    // Squares in which a soft stamp wipes the fog away: all along the border.
    std::vector<Engine::Rect> Stamps() const;

private:
    std::vector<Point> points;
    Engine::Rect bounds;
};

}
