#pragma once

#include "content/records/Modifier.h"
#include "engine/core/values/DateTime.h"
#include "rules/shop/ShopManager.h"

#include <string>
#include <string_view>

namespace Engine
{
class Label;
struct Sprite;
}

namespace ThornwakeIsland
{
namespace Data
{
class DescriptionInfo;
class Person;
}

struct Delivery;

enum class PeopleStatType : int32_t
{
    Person,
    Bird
};

// Each is written by the text of its number: "5h".
enum class TimeUnit : int
{
    Day = 46083,
    Hour,
    Minute,
    Second
};

// How the game writes numbers, times, prices and icons into texts.
namespace DisplayUtil
{

// 999, 2K, 1.5K, 2.5M: thousands and more are rounded, to one decimal unless told otherwise.
std::string Format(int value, int numDecimals = 1);

// 35,000, or 35 000 as the language has it: a price or a prize, in whole and without its sign.
std::string ToStringWhole(float value);

// An amount: "3/10", "3", "/10"; the sign shows only without the maximum. "∞" when it is unlimited.
std::string ToString(float current, float max, bool showCurrent, bool showMax, bool showSign);
std::string ToString(const Data::Amount& amount, bool showCurrent, bool showMax);
std::string ToString(const Data::Modifier& modifier, bool showCurrent, bool showMax);
std::string ToString(const Data::Change& change, bool showCurrent, bool showMax);

std::string ToString(int64_t count, TimeUnit unit);

// What is left of a time: "2d 5h", "26h 5m", "75:07"; with colons only in Chinese.
std::string ToString(Engine::TimeSpan duration, bool useDays, bool useHours, bool useLong); // long: with hours, minutes and seconds

std::string ToString(const Data::ItemModifier& production); // in an hour: "1.5K/h"
std::string ToString(PeopleStatType type, int count);       // "@x3"; the counter font draws @ as a person
std::string ToString(const List<Data::Person*>& people);

// An icon among words: in its own size (ignoreSize), and in the middle of the line unless ignoreCenter. Fit: as large as the
// letters, and on their line.
std::string ToString(const Engine::Sprite* sprite, bool ignoreSize = true, bool ignoreCenter = false);
std::string ToStringFit(const Engine::Sprite* sprite);

// A price and the icon of what is paid with. Several in a row stand better without a gap in each. Prices are negative, and written
// without their sign (useAbsolute) and short (useFormat).
std::string ToString(const ShopManager::PriceTag& price, bool useSpace = true, bool useAbsolute = true, bool useFormat = true);
std::string ToStringFit(const ShopManager::PriceTag& price);

// Tells that a part of a gift had no room in the store, and how many gems have come instead. Empty when all of it had room.
std::string ToString(const Delivery& gift);

// Puts icons in place of "{word}"; a word without one goes.
std::string ReplaceWithIcons(std::string_view text);

// In capitals, as the player's language has them, but for marks and for the places of icons. Of an object: its title, or
// nothing; English names keep English capitals.
std::string ToUpper(std::string_view text);
std::string ToUpper(const Data::DescriptionInfo* object);

// The name of a place on its card or handle, between two ornaments where there is room for them.
void WriteName(Engine::Label& label, std::string_view name);

}

}
