#pragma once

#include "engine/core/Node.h"

#include <array>
#include <vector>

namespace ThornwakeIsland
{

class RewardButton;
namespace Logic
{
class LiveEventTrigger;
}

// How the camp looks and sounds in each season: lamps and mist, snow, hearts.
class CampSeasons : public Engine::Component
{
public:
    enum Dress
    {
        Halloween,
        Evening, // at Halloween, too, once somebody has light
        Winter,  // snow
        Valentines,
        DressCount
    };

    // Set by the scene.
    std::array<std::vector<Engine::Node*>, DressCount> dresses;
    RewardButton* package = nullptr;

    void OnCreate() override;

private:
    void SetLiveEvent(const Logic::LiveEventTrigger& event);
    void DressCamp();
    void Show(Dress dress, bool isOn);
};

}
