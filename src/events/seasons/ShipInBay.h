#pragma once

#include "engine/core/Node.h"

namespace ThornwakeIsland
{

// The Punctual, as she lies in the bay. When her time has come she sails out behind the trees, but
// not before the logbook is closed, so that the player sees it.
class ShipInBay : public Engine::Component
{
public:
    // Set by the scene.
    Engine::Node* ship = nullptr;
    float mooring = 0, away = 0; // where she lies, and where she is out of sight

    void Set(bool isThere);

private:
    Engine::Routine Leave();

    bool isThere = false;
};

}
