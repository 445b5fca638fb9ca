#include "ui/device/DeviceHelper.h"

#include "engine/device/App.h"

#include <algorithm>
#include <array>

namespace ThornwakeIsland::DeviceHelper
{

static constexpr std::array<std::string_view, 14> NotchModels{
    "iPhone10,3", "iPhone10,6", "iPhone11,2", "iPhone11,4", "iPhone11,6", "iPhone11,8", "iPhone12,1",
    "iPhone12,3", "iPhone12,5", "iPhone13,1", "iPhone13,2", "iPhone13,3", "iPhone13,4", "iPhone14,2",
};
static constexpr std::array<std::string_view, 8> DynamicIslandModels{
    "iPhone14,3", "iPhone14,4", "iPhone14,5", "iPhone14,6", "iPhone14,7", "iPhone14,8", "iPhone15,2", "iPhone15,3",
};

DeviceLayoutType LayoutType(std::string_view model)
{
    if (std::ranges::find(NotchModels, model) != NotchModels.end()) return IPhoneNotchX;
    if (std::ranges::find(DynamicIslandModels, model) != DynamicIslandModels.end()) return IphoneDynamicIsland;
    return Android;
}

DeviceLayoutType LayoutType()
{
    static const DeviceLayoutType type = LayoutType(Engine::App::DeviceModel());
    return type;
}

}
