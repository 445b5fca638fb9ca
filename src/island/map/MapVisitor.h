#pragma once

#include "engine/core/Ref.h"
#include "engine/core/routines/Routine.h"
#include "island/map/MapPainter.h"

#include <functional>
#include <ranges>
#include <string>
#include <vector>

namespace Engine
{
class Node;
}

namespace ThornwakeIsland
{
namespace Data
{
class Explore;
class Item;
}

class ExploreHandleView;

// What the handle says of a place.
struct PlaceWords
{
    std::string Name;
    Engine::Sprite* Picture = nullptr; // in place of the map around it
    const Data::Item* Price = nullptr; // people pay there: how much of it the player has, in place of what is left to be found
    bool IsEndless = false;            // nobody ever knows all of it
};

// Whatever comes to the map while one plays: isles, pirates, hunts, the figures of a season. Whoever leads it tells the map in one
// place all that is to be known of it, and leaves out where it is like the rest of the island:
//
//     MapVisitor::Join(this, {.Uncover = [this](RevealedArea& seen) { if (isHere) seen.AddIsle({386, 750}, 480); }});
struct MapVisitor
{
    template<class... A> using Tell = std::function<void(A...)>;

    // What is seen of the map for its sake.
    Tell<RevealedArea&> Uncover = [](RevealedArea&) {};

    // Adds pictures that lie over the island.
    Tell<std::vector<MapChunk>&> Draw = [](std::vector<MapChunk>&) {};

    // Where something is new, or null. The map flies there when it comes down, and then has it shown.
    std::function<Engine::Node*()> NewsAt = [] { return nullptr; };
    std::function<Engine::Routine()> ShowNews{};
    bool HoldsMap = false; // until then it follows no finger

    // The map stands still. What has changed, and needs no flight, can be shown.
    Tell<> OnArrival = [] {};

    // Nobody goes there unless the player wants it: the map doesn't choose this place by itself. When it is new, it is shown before
    // others.
    std::function<bool(const Data::Explore&)> MustBeWanted = [](const Data::Explore&) { return false; };

    // Changes what the handle says of a place.
    Tell<const Data::Explore&, PlaceWords&> Describe = [](const Data::Explore&, PlaceWords&) {};

    // The handle shows this place anew, and there may be figures to be added. True when that is all, and the opponent isn't shown.
    std::function<bool(const Data::Explore&)> ShowOnHandle = [](const Data::Explore&) { return false; };

    Engine::Ref<Engine::Trackable> Who{}; // leads it

    // Until `who` dies.
    static void Join(Engine::Trackable* who, MapVisitor visitor);

    // All of them, in the order in which they joined.
    static auto All()
    {
        return std::views::filter(visitors, [](const MapVisitor& visitor) { return bool(visitor.Who); });
    }

    static const MapVisitor* WithNews(); // the first one, or null

private:
    static std::vector<MapVisitor> visitors;
};

}
