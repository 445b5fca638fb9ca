#pragma once

#include "engine/core/Maths.h"

#include <vector>

namespace ThornwakeIsland
{

// What the player has seen of the island: the surroundings of some points, and everything between them; and isles out at sea, but
// not the water on the way there. Places are pixels of the map from its upper left corner, y downwards.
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

    void Clear(); // the bounds stay until something is added
    void AddIsle(Engine::Vec2 middle, float size);
    void Add(Engine::Vec2 place, float size = Usual);
    void Reach(Engine::Vec2 place); // within the bounds, and still in the fog

    Engine::Rect Bounds() const { return bounds; } // of all places and the middles of the isles
    bool IsClear(Engine::Vec2 place) const;        // no fog lies there

    std::vector<Point> Hull() const; // the outermost points, one after the other; both when there are only two

    // Squares in which a soft stamp wipes the fog away: all along the border, and over the isles.
    std::vector<Engine::Rect> Stamps() const;

    friend bool operator==(const RevealedArea&, const RevealedArea&) = default;

private:
    std::vector<Point> Points(bool areOnIsles) const; // whose surroundings are seen

    std::vector<Point> points, isles;
    Engine::Rect bounds;
    bool isOutdated = true; // the bounds are those of before
};

}
