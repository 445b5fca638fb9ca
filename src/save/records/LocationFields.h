/*
 * Ties members of objects and places to the field numbers under which they are saved. WriteClass
 * sends two visitors through Fields, first Fetcher and then FieldWriter, and between them writes
 * the message of the derived class found in Kinds. A place thus becomes nested messages, one for
 * each class on the way down from Base. A number counts within its own class's message, and
 * changing one would make existing saves be misread.
 */
#pragma once

#include "content/records/Amount.h"
#include "content/records/Assignment.h"
#include "content/records/Base.h"
#include "content/records/DescriptionInfo.h"
#include "content/records/Duration.h"
#include "content/records/IconInfo.h"
#include "content/records/Modifier.h"
#include "content/records/items/Item.h"
#include "content/records/people/Person.h"
#include "content/records/places/Build.h"
#include "content/records/places/Camp.h"
#include "content/records/places/Consume.h"
#include "content/records/places/Explore.h"
#include "content/records/places/Forage.h"
#include "content/records/places/Labor.h"
#include "content/records/places/Location.h"
#include "content/records/places/Map.h"
#include "content/records/places/Rehab.h"
#include "content/records/places/Slot.h"
#include "content/records/recipes/Story.h"
#include "save/records/EnumMembers.h"

// What all objects have, and the places of the island.

namespace ThornwakeIsland::Format
{

// Kinds get consecutive numbers in the order of the list, from Location at 400 to Discover at 408.
// A new class belongs at the end, as one put between would shift those behind it. The fields below
// share the message and must keep clear of these numbers.
template<> struct Stored<Data::Base>
{
    using Kinds = KindsFrom<400, Data::Location, Data::Item, Data::Person, Data::Recipe, Data::Slot, Data::Map, Data::Camp, Data::Search,
                            Data::Discover>;

    template<class Io> static void Fields(Io& field, Data::Base& object)
    {
        // Left out for a record marked Given::Object, as is whatever goes through FromContent in
        // the derived classes, since WriteKind hands the mark on.
        field.FromContent(1, object.Id);
        field.FromContent(2, object.Group);
        field(3, object.Lock);
        field(4, object.Generated);
        field(10, object.IsNew);
        field(11, object.UseCount);
        field(20, object.CreationTime);
        field(30, object.Memory);
    }
};

// A Forage lies in field 601 of the Location message, which itself lies in field 400 of the Base
// message.
template<> struct Stored<Data::Location>
{
    using Kinds = KindsFrom<600, Data::Explore, Data::Forage, Data::Build, Data::Consume, Data::Rehab, Data::Labor>;

    template<class Io> static void Fields(Io& field, Data::Location& location)
    {
        field(1, location.Assignment);
        field(2, location.Amount);
        field(3, location.Duration);
        field.FromContent(5, location.DescriptionInfo);
        field.FromContent(6, location.IconInfo);
        field(7, location.Cost);
        field(8, location.Stories);
        field.FromContent(9, location.DynamicCost);
    }
};

template<> struct Stored<Data::Explore>
{
    using Kinds = KindsFrom<625, Data::FriendExplore, Data::HuntExplore, Data::PirateExplore>;

    template<class Io> static void Fields(Io& field, Data::Explore& explore)
    {
        field(1, explore.Discover);
        field(2, explore.Search);
        field(3, explore.SlotId);
        field(4, explore.Type);
    }
};

template<> struct Stored<Data::FriendExplore>
{
    template<class Io> static void Fields(Io& field, Data::FriendExplore& explore) { field(1, explore._LegacySlot); }
};

// Lists nothing, yet the message under 626 is still written and tells a HuntExplore from a plain
// Explore.
template<> struct Stored<Data::HuntExplore> : NoFields
{
};

template<> struct Stored<Data::PirateExplore> : NoFields
{
};

template<> struct Stored<Data::Forage>
{
    template<class Io> static void Fields(Io& field, Data::Forage& forage) { field(1, forage.ItemAmount); }
};

template<> struct Stored<Data::Build>
{
    template<class Io> static void Fields(Io& field, Data::Build& build)
    {
        field.FromContent(2, build.Tier);
        field(5, build.Parts);
        field(6, build.SlotId);
        field(7, build.Question);
    }
};

// Named writes the item's class before its content the first time; a later reference holds only
// the item's number.
template<> struct Stored<Data::Consume>
{
    template<class Io> static void Fields(Io& field, Data::Consume& consume) { field.Named(1, consume.Item); }
};

template<> struct Stored<Data::Rehab>
{
    template<class Io> static void Fields(Io& field, Data::Rehab& rehab) { field(1, rehab.DeathCounter); }
};

template<> struct Stored<Data::Labor>
{
    template<class Io> static void Fields(Io& field, Data::Labor& labor)
    {
        field(1, labor.ItemModifier);
        field(2, labor.Level);
        field.FromContent(3, labor.Slots);
        field(5, labor.BaseFactor);
        field(6, labor.SkillFactor);
        field(7, labor.Unlimited);
        field.FromContent(8, labor.Limit);
        field(9, labor.Type);
    }
};

// Stands beside Location, with numbers and rules of its own: Cost is 6 here and 7 there, and
// DynamicCost doesn't depend on the mark Given::Object.
template<> struct Stored<Data::Search>
{
    template<class Io> static void Fields(Io& field, Data::Search& search)
    {
        field(1, search.Parts);
        field(3, search.Duration);
        field(5, search.Amount);
        field(6, search.Cost);
        field(7, search.DynamicCost);
    }
};

// The numbers differ from those of Search too: Amount is 2, not 5.
template<> struct Stored<Data::Discover>
{
    template<class Io> static void Fields(Io& field, Data::Discover& discover)
    {
        field(2, discover.Amount);
        field(3, discover.Duration);
        field(5, discover.Cost);
        field(6, discover.DynamicCost);
    }
};

}
