#pragma once

#include <optional>
#include <string_view>

// What the gardens count, grow and pay, with the numbers that saved games know. The summer garden lies behind the kettle; those of
// the winter are played in stories. Both have plants of their own under the same numbers.
namespace ThornwakeIsland::Gardens
{

enum class Season
{
    Summer,
    Winter
};

// What a tile pays.
enum class GardenProduceType
{
    NONE,
    ANY,

    HIBISKUS = 2,
    SUNFLOWER,
    FERN,
    ROSE,
    CACTUS,
    LOTUS,

    IGLOO = 2,
    SNOWMAN,
    PINE,
    PENGUIN,
    FISH,
    CAVEMAN,

    POINT = 10,
    SPECIAL_RAIN,
    SPECIAL_SUN,
    SPECIAL_RAINBOW
};

// What falls on a tile.
enum class GardenAdditionType
{
    NONE,
    WATER,
    SUN,
    SHOVEL,
    CLICK,
    SPECIAL_RAIN,
    SPECIAL_SUN,
    SPECIAL_RAINBOW,

    HIBISKUS = 10,
    SUNFLOWER,
    FERN,
    ROSE,
    CACTUS,
    LOTUS,

    SNOWBALL = 10,
    PINECONE,
    EGG,
    WORM
};

// How many cells a piece has.
enum class GardenPieceType
{
    TILE_1,
    TILE_2,
    TILE_3,
    TILE_4
};

enum class GardenRewardType
{
    PIGEON,
    ROOSTER,
    KIWI,
    WOODPECKER,
    ESSENCE,
    UNLOCK
};

enum class GardenRewardRarity
{
    COMMON,
    RARE,
    EPIC
};

// What opens with the levels.
enum class GardenFeature
{
    STORAGE, // a place to put a piece aside
    CARDPACK,
    SPECIAL_DISCARD,
    SPECIAL_BOMB,
    SPECIAL_MOVES,

    SPECIAL_SHOVEL = 3,
    SPECIAL_SUN = 5,
    SPECIAL_RAIN
};

// How a level ends. The last three go on, and only need a hint.
enum class EndGameType
{
    NO_END,
    WIN,
    NO_MOVES,
    NO_SPACE,
    NO_END_HAS_SPECIAL,
    NO_END_HAS_STORAGE,
    NO_END_STORAGE_EMPTY
};

// The member of that name, in capitals or not, or of that number, as the tables of a season write it.
template<class E> std::optional<E> ReadType(Season season, std::string_view name);

// Any of its members.
template<class E> E GetRandomEnum(Season season);

// What a season calls it.
template<class E> std::string_view NameOf(Season season, E type);

}

namespace ThornwakeIsland::WinterGardens
{

// Here the cards have other numbers.
enum class GardenRewardType
{
    NONE,
    PIGEON,
    ROOSTER,
    KIWI,
    WOODPECKER,
    ESSENCE,
    UNLOCK
};

}
