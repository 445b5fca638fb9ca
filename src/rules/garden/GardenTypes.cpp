/*
 * Translates between the names in the season's tables and the members of the enums. For each enum,
 * NamesOf returns a table of names, and ReadType, GetRandomEnum and NameOf all work on that table.
 * What is missing from a season's table can be neither read nor drawn nor named there. The season
 * matters because plants of summer and winter share numbers: 10 is HIBISKUS in one and SNOWBALL in
 * the other.
 */
#include "rules/garden/GardenTypes.h"

#include "content/reading/EnumNames.h"
#include "engine/core/Random.h"

#include <algorithm>
#include <span>

namespace ThornwakeIsland::Gardens
{

namespace
{

template<class E> struct Name
{
    std::string_view Text;
    E Type;
};
// A span owns nothing, so the tables behind it are static and stay valid after NamesOf has
// returned.
template<class E> using Names = std::span<const Name<E>>;

template<class E> Names<E> NamesOf(Season season);

template<> Names<GardenAdditionType> NamesOf(Season season)
{
    using enum GardenAdditionType;
    static constexpr Name<GardenAdditionType> Summer[] = {
        {"NONE", NONE},
        {"WATER", WATER},
        {"SUN", SUN},
        {"SHOVEL", SHOVEL},
        {"CLICK", CLICK},
        {"SPECIAL_RAIN", SPECIAL_RAIN},
        {"SPECIAL_SUN", SPECIAL_SUN},
        {"SPECIAL_RAINBOW", SPECIAL_RAINBOW},
        {"HIBISKUS", HIBISKUS},
        {"SUNFLOWER", SUNFLOWER},
        {"FERN", FERN},
        {"ROSE", ROSE},
        {"CACTUS", CACTUS},
        {"LOTUS", LOTUS},
    };
    // SHOVEL has no entry, so a winter table can't ask for it, neither by its name nor by its
    // number 3.
    static constexpr Name<GardenAdditionType> Winter[] = {
        {"NONE", NONE},
        {"WATER", WATER},
        {"SUN", SUN},
        {"CLICK", CLICK},
        {"SPECIAL_RAIN", SPECIAL_RAIN},
        {"SPECIAL_SUN", SPECIAL_SUN},
        {"SPECIAL_RAINBOW", SPECIAL_RAINBOW},
        {"SNOWBALL", SNOWBALL},
        {"PINECONE", PINECONE},
        {"EGG", EGG},
        {"WORM", WORM},
    };
    // The two arrays differ in length and therefore in type; naming the span on one side gives
    // both branches a common type.
    return season == Season::Winter ? Names<GardenAdditionType>(Winter) : Summer;
}

template<> Names<GardenProduceType> NamesOf(Season season)
{
    using enum GardenProduceType;
    // NONE and ANY are left out, so ReadType finds neither from a table. An empty cell has to be
    // handled by the caller before it asks.
    static constexpr Name<GardenProduceType> Summer[] = {
        {"HIBISKUS", HIBISKUS},
        {"SUNFLOWER", SUNFLOWER},
        {"FERN", FERN},
        {"ROSE", ROSE},
        {"CACTUS", CACTUS},
        {"LOTUS", LOTUS},
        {"POINT", POINT},
        {"SPECIAL_RAIN", SPECIAL_RAIN},
        {"SPECIAL_SUN", SPECIAL_SUN},
        {"SPECIAL_RAINBOW", SPECIAL_RAINBOW},
    };
    static constexpr Name<GardenProduceType> Winter[] = {
        {"IGLOO", IGLOO},
        {"SNOWMAN", SNOWMAN},
        {"PINE", PINE},
        {"PENGUIN", PENGUIN},
        {"FISH", FISH},
        {"CAVEMAN", CAVEMAN},
        {"POINT", POINT},
        {"SPECIAL_RAIN", SPECIAL_RAIN},
        {"SPECIAL_SUN", SPECIAL_SUN},
        {"SPECIAL_RAINBOW", SPECIAL_RAINBOW},
    };
    return season == Season::Winter ? Names<GardenProduceType>(Winter) : Summer;
}

template<> Names<GardenRewardType> NamesOf(Season)
{
    using enum GardenRewardType;
    static constexpr Name<GardenRewardType> All[] = {{"PIGEON", PIGEON},         {"ROOSTER", ROOSTER}, {"KIWI", KIWI},
                                                     {"WOODPECKER", WOODPECKER}, {"ESSENCE", ESSENCE}, {"UNLOCK", UNLOCK}};
    return All;
}

template<> Names<GardenRewardRarity> NamesOf(Season)
{
    using enum GardenRewardRarity;
    static constexpr Name<GardenRewardRarity> All[] = {{"COMMON", COMMON}, {"RARE", RARE}, {"EPIC", EPIC}};
    return All;
}

template<> Names<GardenFeature> NamesOf(Season)
{
    using enum GardenFeature;
    // SPECIAL_BOMB and SPECIAL_SHOVEL are both 3, so either name reads as the same value and
    // comparisons can't tell them apart.
    static constexpr Name<GardenFeature> All[] = {
        {"STORAGE", STORAGE},           {"CARDPACK", CARDPACK},           {"SPECIAL_DISCARD", SPECIAL_DISCARD},
        {"SPECIAL_BOMB", SPECIAL_BOMB}, {"SPECIAL_MOVES", SPECIAL_MOVES}, {"SPECIAL_SHOVEL", SPECIAL_SHOVEL},
        {"SPECIAL_SUN", SPECIAL_SUN},   {"SPECIAL_RAIN", SPECIAL_RAIN}};
    return All;
}

}

template<class E> std::optional<E> ReadType(Season season, std::string_view name)
{
    // A name that is no number leaves this empty, and an empty optional equals no int, so then
    // only the text can match. In winter both "SNOWBALL" and "10" give SNOWBALL.
    const std::optional<int> number = Data::Numbers::ReadInt(name);
    for (const Name<E>& each : NamesOf<E>(season))
        if (Data::IsSameName(name, each.Text) || number == int(each.Type)) return each.Type;
    return std::nullopt;
}

template<class E> E GetRandomEnum(Season season)
{
    Names<E> names = NamesOf<E>(season);
    // Each entry of the season's table can be drawn, and for additions that includes NONE.
    return Engine::Random::Shared().OneOf(names).Type;
}

template<class E> std::string_view NameOf(Season season, E type)
{
    Names<E> names = NamesOf<E>(season);
    auto found = std::ranges::find(names, type, &Name<E>::Type);
    // A member that the season doesn't know gives an empty name, so messages can use the result
    // without a check.
    return found == names.end() ? "" : found->Text;
}

// The bodies of these templates stand here and not in the header, so other files can link only the
// combinations listed below. Using another enum with one of them needs a line of its own.
template std::optional<GardenAdditionType> ReadType(Season, std::string_view);
template std::optional<GardenProduceType> ReadType(Season, std::string_view);
template std::optional<GardenRewardType> ReadType(Season, std::string_view);
template std::optional<GardenRewardRarity> ReadType(Season, std::string_view);
template std::optional<GardenFeature> ReadType(Season, std::string_view);
template GardenAdditionType GetRandomEnum(Season);
template std::string_view NameOf(Season, GardenAdditionType);

}
