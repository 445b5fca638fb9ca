#pragma once

#include "content/reading/EnumNames.h"

#include <optional>
#include <string>
#include <string_view>

namespace ThornwakeIsland
{

enum class ParadropType
{
    Resource,
    Potion,
    Pearl
};

}
template<> inline constexpr std::string_view ThornwakeIsland::Data::EnumNames<ThornwakeIsland::ParadropType> = "Resource Potion Pearl";
namespace ThornwakeIsland
{

// What lies in a crate that came by parachute.
struct ParadropData
{
    ParadropType type = ParadropType::Resource;
    std::string item;                                     // the resource
    int count = 0;                                        // units, potions or pearls
    Data::SkillType skillType = Data::SkillType::Explore; // of pearls

    // Draws what a gift says: {"paradrop":{"type":"potion","data":{"id":"potion","count":{"min":1,"max":3}}}}. None
    // when the gift says nothing that can be given. What the island can't use yet, or has no room for, comes as gems.
    static std::optional<ParadropData> Parse(std::string_view gift);

    template<class Io> void Fields(Io& field)
    {
        field("type", type, 3);
        field("item", item);
        field("count", count);
        field("skill", skillType, 6);
    }
};

}
