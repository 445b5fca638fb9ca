#pragma once

#include <string_view>

// What eats into the screen of this device, so that views can make room for it.
namespace ThornwakeIsland::DeviceHelper
{

enum DeviceLayoutType
{
    IPhoneNoNotch,
    IPhoneNotchX,
    IPhoneNotch13,
    IphoneDynamicIsland,
    Android // and everything else: the whole screen is ours
};

DeviceLayoutType LayoutType();
DeviceLayoutType LayoutType(std::string_view model);

}
