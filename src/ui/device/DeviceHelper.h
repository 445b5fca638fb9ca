#pragma once

#include <string_view>

// What covers a part of the screen of this device, so that views can leave room for it.
namespace ThornwakeIsland::DeviceHelper
{

enum DeviceLayoutType
{
    IPhoneNoNotch,
    IPhoneNotchX,
    IPhoneNotch13,
    IphoneDynamicIsland,
    Android // and every other device: nothing covers the screen
};

DeviceLayoutType LayoutType();
DeviceLayoutType LayoutType(std::string_view model);

}
