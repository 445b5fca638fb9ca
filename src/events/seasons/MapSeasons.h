#pragma once

#include "engine/core/Node.h"
#include "island/map/MapPainter.h"

#include <vector>

namespace ThornwakeIsland
{
namespace Logic
{
class LiveEventTrigger;
}

// The figures that stand on the map in each season, and the ship at the pier; and how much of the map is seen because of them.
class MapSeasons : public Engine::Component
{
public:
    Engine::Node *monster = nullptr, *dragon = nullptr, *village = nullptr, *ship = nullptr; // set by the scene
    const Engine::Sprite* treeDress = nullptr;                                               // what hangs on the tree at Christmas

    void OnCreate() override;

private:
    static void Reveal(RevealedArea& area);
    void DressTree(std::vector<MapChunk>& over) const;
    void SetLiveEvent(const Logic::LiveEventTrigger& event);
};

}
