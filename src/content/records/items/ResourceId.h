#pragma once

#include <algorithm>
#include <string_view>

// The resources that the code knows by name.
namespace ThornwakeIsland::ResourceId
{

inline constexpr const char* GEM = "resource_gem";
inline constexpr const char* FOOD = "resource_food";
inline constexpr const char* WOOD = "resource_wood";
inline constexpr const char* STONE = "resource_stone";
inline constexpr const char* ROPE = "resource_rope";
inline constexpr const char* METAL = "resource_metal";
inline constexpr const char* COAL = "resource_coal";
inline constexpr const char* ESSENCE = "resource_essence";
inline constexpr const char* RANDOM = "resource_random"; // stands for one that the island produces

// A resource's place wherever several are shown in a row, counted from 0; -1 when it isn't shown there.
constexpr int PlaceOf(std::string_view id)
{
    constexpr std::string_view Order[] = {FOOD, WOOD, STONE, ROPE, METAL, COAL, GEM};
    auto found = std::ranges::find(Order, id);
    return found == std::end(Order) ? -1 : int(found - Order);
}

}
