#pragma once

#include "engine/core/Node.h"

namespace ThornwakeIsland
{

class RevealedArea;
namespace Logic
{
class LiveEventTrigger;
}

// The figures that stand on the map in each season, and the ship at the pier; and how much of the map is seen because of them.
class MapSeasons : public Engine::Component
{
public:
    Engine::Node *monster = nullptr, *dragon = nullptr, *village = nullptr, *ship = nullptr; // set by the scene

    void OnCreate() override;

private:
    static void Reveal(RevealedArea& area);
    void SetLiveEvent(const Logic::LiveEventTrigger& event);
};

}
