#pragma once

#include "engine/core/Node.h"

namespace ThornwakeIsland
{

class RevealedArea;
namespace Logic
{
class LiveEventTrigger;
}

// Who stays on the map in each season, and who lies at the pier; and how much of the map is seen for them.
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
