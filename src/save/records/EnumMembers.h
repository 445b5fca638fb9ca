/*
 * Gives the number of members for enumerations that occur in saves. FieldWriter stores a member as
 * its plain integer and throws a FormatError when IsMember turns that integer down. A member put
 * in the middle would shift those behind it, and integers in existing saves would then mean
 * something else. The specializations have to be seen before their first use, so the field tables
 * include this header.
 */
#pragma once

#include "content/records/Assignment.h"
#include "content/records/game/CookBook.h"
#include "content/records/game/LiveEvent.h"
#include "content/records/items/Item.h"
#include "content/records/people/Bird.h"
#include "content/records/places/Build.h"
#include "content/records/places/Explore.h"
#include "content/records/places/Labor.h"
#include "content/records/places/Slot.h"
#include "content/records/recipes/ShopItem.h"
#include "save/format/Fields.h"

namespace ThornwakeIsland::Format
{

// A new member goes to the end of its enumeration, and the count here goes up.
template<> inline constexpr int MembersOf<Data::BuildType> = 7;
template<> inline constexpr int MembersOf<Data::RarityType> = 3;
template<> inline constexpr int MembersOf<Data::SkillType> = 6;
template<> inline constexpr int MembersOf<Data::AssignmentState> = 3;
template<> inline constexpr int MembersOf<Data::AssignmentType> = 2;
template<> inline constexpr int MembersOf<Data::ShopItemType> = 7;
template<> inline constexpr int MembersOf<Data::BuildCategory> = 18;
template<> inline constexpr int MembersOf<Data::LiveEventState> = 4;
template<> inline constexpr int MembersOf<Data::LaborType> = 3;
template<> inline constexpr int MembersOf<Data::ItemLayout> = 2;
// SlotType has no count here that must go up with a new member.
template<> inline constexpr int MembersOf<Data::SlotType> = AnyValue;
template<> inline constexpr int MembersOf<Data::RushType> = 3;
template<> inline constexpr int MembersOf<Data::PartType> = 4;
template<> inline constexpr int MembersOf<Data::ExploreType> = 4;

}
