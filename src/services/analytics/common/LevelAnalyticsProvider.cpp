#include "services/analytics/common/LevelAnalyticsProvider.h"

#include "engine/device/Clocks.h"
#include "engine/device/Preferences.h"

namespace ThornwakeIsland
{

using namespace Engine;

static constexpr const char *ActiveLevel = "ActiveLevel_key", *LevelCount = "LevelCount_key";

void LevelAnalyticsProvider::Init()
{
    activeLevel = Preferences::GetInt(ActiveLevel);
    levelCount = Preferences::GetInt(LevelCount);
}

void LevelAnalyticsProvider::SetActiveLevel(int level)
{
    activeLevel = level;
    Preferences::Set(ActiveLevel, activeLevel);
}

void LevelAnalyticsProvider::StartLevel()
{
    levelStartTime = Clocks::UtcNow();
}

void LevelAnalyticsProvider::IncrementLevelCount()
{
    Preferences::Set(LevelCount, ++levelCount);
}

float LevelAnalyticsProvider::GetLevelDuration() const
{
    return float((Clocks::UtcNow() - levelStartTime).TotalSeconds());
}

}
