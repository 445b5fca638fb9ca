/*
 * Translates between the members of an enumeration and the words that stand for them in documents,
 * in both directions, from one list of words per enumeration. A word's position in its list is the
 * member's number, so NameOf counts words off and ReadEnum counts up until one fits; a word put in
 * the middle of a list would shift all that follow.
 */
#pragma once

#include "content/reading/Numbers.h"
#include "content/reading/TakeUntil.h"
#include "content/records/items/Item.h"
#include "content/records/people/Bird.h"
#include "content/records/places/Build.h"
#include "content/records/places/Explore.h"
#include "content/records/places/Labor.h"
#include "content/records/recipes/ShopItem.h"

#include <algorithm>
#include <optional>

namespace ThornwakeIsland::Data
{

// The names by which documents call the members of an enumeration, in the order of their numbers.
template<class E> inline constexpr std::string_view EnumNames = "";
template<> inline constexpr std::string_view EnumNames<ExploreType> = "Default Friend Hunt Pirate";
template<> inline constexpr std::string_view EnumNames<PartType> = "Building Hunt Pirates Sock";
template<> inline constexpr std::string_view EnumNames<ItemLayout> = "Back Front";
template<> inline constexpr std::string_view EnumNames<LaborType> = "Resource Bird Mech";
template<> inline constexpr std::string_view EnumNames<ShopItemType> = "Gem Resource Other Part Person Essence Sock";
template<> inline constexpr std::string_view EnumNames<SkillType> = "None Explore Forage Build Consume Fight";
template<> inline constexpr std::string_view EnumNames<RarityType> = "Common Rare Epic";
template<>
inline constexpr std::string_view EnumNames<BuildCategory> =
    "None Labor Skill Utility Special Tool Consume Pearls Heal Convert Hat HuntBig HuntSmall Collection PirateBig PirateSmall "
    "FlagCollection Flag";

// Whether two names differ only in capitals.
inline bool IsSameName(std::string_view a, std::string_view b)
{
    // Bit 32 is what separates 'A' (65) from 'a' (97), so setting it in both makes "hunt" equal
    // "Hunt".
    return std::ranges::equal(a, b, [](char x, char y) { return (x | 32) == (y | 32); });
}

// What documents call a member.
template<class E> std::string_view NameOf(E member)
{
    std::string_view names = EnumNames<E>;
    // BuildCategory 2 drops "None " and "Labor ", which leaves "Skill" in front. At the last word
    // find answers npos, and npos + 1 is 0, so a number past the end stays at the last word.
    for (int before = int(member); before > 0; --before) names.remove_prefix(names.find(' ') + 1);
    return names.substr(0, names.find(' '));
}

// The member of that name, in capitals or not, or of that number.
template<class E> std::optional<E> ReadEnum(std::string_view text)
{
    static_assert(!EnumNames<E>.empty());
    std::optional<int> number = Numbers::ReadInt(text);
    std::string_view names = EnumNames<E>;
    // For ExploreType, "hunt" and "2" both end at member 2, while "4" runs out of words and gives
    // nullopt. An empty number equals no member.
    for (int member = 0; !names.empty(); ++member)
        if (IsSameName(text, TakeUntil(names, ' ')) || number == member) return E(member);
    return std::nullopt;
}

}
