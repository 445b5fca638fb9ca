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
    const Data::Item* Price = nullptr; // what people pay there; the handle shows the player's stock of it, not what is left to be found
    bool IsEndless = false;            // the place can't be explored to the end
};

// Whatever comes to the map while the game is played: isles, pirates, hunts, the figures of a season. Its manager tells the map here,
// in one place, all that the map has to know of it. What it leaves out is as for the rest of the island:
//
//     MapVisitor::Join(this, {.Uncover = [this](RevealedArea& seen) { if (isHere) seen.AddIsle({386, 750}, 480); }});
struct MapVisitor
{
    template<class... A> using Tell = std::function<void(A...)>;

    // Uncovers what is seen of the map because the visitor is there.
    Tell<RevealedArea&> Uncover = [](RevealedArea&) {};

    // Adds pictures that lie over the island.
    Tell<std::vector<MapChunk>&> Draw = [](std::vector<MapChunk>&) {};

    // Where something is new, or null. The map flies there when it comes down, and then has it shown.
    std::function<Engine::Node*()> NewsAt = [] { return nullptr; };
    std::function<Engine::Routine()> ShowNews{};
    bool HoldsMap = false; // fingers can't move the map before the news has been shown

    // Called when the map has come to rest: shows changes that need no flight.
    Tell<> OnArrival = [] {};

    // The map doesn't choose this place by itself: the player has to. When it is new, it is shown before others.
    std::function<bool(const Data::Explore&)> MustBeWanted = [](const Data::Explore&) { return false; };

    // Changes what the handle says of a place.
    Tell<const Data::Explore&, PlaceWords&> Describe = [](const Data::Explore&, PlaceWords&) {};

    // Called when the handle shows this place: may add figures to it. True when that is all, and the opponent isn't to be shown.
    std::function<bool(const Data::Explore&)> ShowOnHandle = [](const Data::Explore&) { return false; };

    Engine::Ref<Engine::Trackable> Who{}; // the manager that leads it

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
