#pragma once

#include "ui/stats/StatView.h"

namespace ThornwakeIsland
{

// A mark that climbs in ten steps, and the share that it stands for.
class TrackerStatView : public StatView
{
public:
    static constexpr const char* Template = "TrackerStatView";
    Engine::Node* trackTransform = nullptr; // set by the template

    void UpdateTrack(float share); // 0 to 1
};

}
