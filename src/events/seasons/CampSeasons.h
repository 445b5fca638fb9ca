#pragma once

#include "engine/core/Node.h"

#include <array>
#include <vector>

namespace ThornwakeIsland
{

class RewardButton;
class ShipInBay;
namespace Logic
{
class LiveEventTrigger;
}

// How the camp looks and sounds in each season, and with the guests who are there: lamps and mist, snow, hearts, a ship.
class CampSeasons : public Engine::Component
{
public:
    enum Dress
    {
        Halloween,
        Evening, // at Halloween, too, once campfire and lighthouse are built
        Winter,  // snow
        Valentines,
        Mail,    // on the beach, as long as the Punctual lies in the bay
        Company, // somebody sits at the fire
        Cup,     // the captain left it there
        DressCount
    };

    // Set by the scene.
    std::array<std::vector<Engine::Node*>, DressCount> dresses;
    ShipInBay* ship = nullptr;
    RewardButton* package = nullptr;

    void OnCreate() override;

private:
    void SetLiveEvent(const Logic::LiveEventTrigger& event);
    void DressCamp();
    void ShowPeople();
    void Show(Dress dress, bool isOn);
};

}
