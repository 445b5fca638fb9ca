#pragma once

#include "engine/core/values/DateTime.h"
#include "ui/views/BasicView.h"

namespace Engine
{
class ClipPlayer;
}

namespace ThornwakeIsland
{

class TimeStatView;

// The steam engine in the camp. While it runs, all work takes less time: an hour for gems, the first time for nothing, or ten minutes
// for a postcard. Then it has to cool down a little.
class TimeMashineView : public BasicView
{
public:
    static constexpr int STEAM_ENGINE_GEMS_PRICE = 90;
    static constexpr int STEAM_ENGINE_GEMS_DURATION = 3600, STEAM_ENGINE_GEMS_COOLDOWN = 30; // seconds
    static constexpr int STEAM_ENGINE_ADS_DURATION = 600, STEAM_ENGINE_ADS_COOLDOWN = 30;

    // Set by the scene.
    Engine::ClipPlayer* anim = nullptr;
    TimeStatView* timeStatView = nullptr; // until it stops, or can run again
    Engine::Node *bubbleFree = nullptr, *bubbleAds = nullptr, *bubbleGems = nullptr;

    void OnClick();
    void BeginGems();
    void BeginAds();

    static bool IsFree(); // the first time is free

    void OnEnable() override;
    void OnFrame() override;

private:
    enum class State
    {
        Unknown,
        Ready,
        Active,
        Cooling
    };
    void SetState(State value);

    State state = State::Unknown;
};

}
