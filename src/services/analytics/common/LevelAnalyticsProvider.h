#pragma once

#include "engine/core/values/DateTime.h"
#include "services/analytics/common/EventSender.h"

namespace ThornwakeIsland
{

// How far the player has come in levels, such as those of the gardens. It has to stand on EventSender's node or below.
class LevelAnalyticsProvider : public IAnalyticsProvider
{
public:
    void SetActiveLevel(int level);
    void StartLevel();
    void IncrementLevelCount(); // the player has won a level
    float GetLevelDuration() const;

    void Init() override;
    void Write(AnalyticsEvent& event) override { event.Add("ActiveLevel", activeLevel).Add("LevelCount", levelCount); }

private:
    int activeLevel = 0, levelCount = 0;
    Engine::DateTime levelStartTime;
};

}
