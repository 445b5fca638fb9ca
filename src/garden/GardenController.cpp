#include "garden/GardenController.h"

#include "content/language/Localization.h"
#include "engine/draw/pictures/Sprites.h"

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

Engine::Sprite* GardenController::Surroundings() const
{
    const GardenLevel& level = *model->level;
    const std::string name =
        growth.IsWinter() ? fmt::format("winter_back_{}", level.fieldType) : fmt::format("garden_back_{}", level.fieldSize);
    return Engine::Sprites::Get(name);
}

}
