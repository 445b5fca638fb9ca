#include "garden/GardenController.h"

#include "content/language/Localization.h"

#include <fmt/format.h>

namespace ThornwakeIsland::Gardens
{

std::string GardenController::WhenUnlocked(GardenFeature feature) const
{
    constexpr int FromLevel = 570, NextGarden = 44018;
    int level = growth.GetUnlockLevel(feature) + 1;
    if (growth.IsWinter() && model->level) level = model->LevelInGroup(level);
    return level < 0 ? Localization::Get(NextGarden) : Localization::Format(FromLevel, {fmt::format("{}", level)});
}

}
