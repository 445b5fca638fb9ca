#pragma once

#include "engine/core/Component.h"
#include "rules/hunt/HuntData.h"
#include "ui/stats/Stats.h"

#include <optional>

namespace ThornwakeIsland
{
namespace Data
{
class Explore;
}

class ExploreHandleView;
class HuntScoreView;
class RushStatView;
class TimeStatView;

// What the map's handle tells of a hunt: its fights, and how long the householder is at home or
// away. Players who can't wait pay there for the next hunt.
class HuntHandle : public Engine::Component
{
public:
    // Set by the scene.
    ExploreHandleView* handle = nullptr;
    HuntScoreView* score = nullptr;
    Engine::Node* times = nullptr; // the clock is put there

    void OnCreate() override;

private:
    bool Show(const Data::Explore& site);
    void ShowWaiting(const Logic::HuntState& state);
    void ShowTime(const Logic::HuntState& state);
    void OnHunt(const Logic::HuntState& state);

    std::optional<Stats> stats;
    TimeStatView* clock = nullptr;  // the only one of those
    RushStatView* button = nullptr; // pays for the next hunt
    Logic::HuntStateType shown{};
};

}
