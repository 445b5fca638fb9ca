#pragma once

#include "engine/core/values/DateTime.h"
#include "services/analytics/common/EventSender.h"

namespace ThornwakeIsland
{

// How far the player has come, in a game that has levels. Put it beside the manager there.
class LevelAnalyticsProvider : public IAnalyticsProvider
{
public:
    void SetActiveLevel(int level);
    void StartLevel();
    void IncrementLevelCount(); // one was won
    float GetLevelDuration() const;

    void Init() override;
    void Write(AnalyticsEvent& event) override { event.Add("ActiveLevel", activeLevel).Add("LevelCount", levelCount); }

private:
    int activeLevel = 0, levelCount = 0;
    Engine::DateTime levelStartTime;
};

}
