/*
 * Lists the saved fields of these classes for the visitors that WriteClass sends through. In
 * FieldWriter, plain calls leave out zeros, null pointers and absent texts, while the named calls
 * differ in what they skip or how they wrap a value. FromContent and FromRecipe depend on the mark
 * that LeaveOut set, which passes unchanged from the base class to the derived one.
 */
#pragma once

#include "content/records/Amount.h"
#include "content/records/Assignment.h"
#include "content/records/DescriptionInfo.h"
#include "content/records/Duration.h"
#include "content/records/Equipment.h"
#include "content/records/IconInfo.h"
#include "content/records/LookInfo.h"
#include "content/records/Modifier.h"
#include "content/records/items/Item.h"
#include "content/records/people/Bird.h"
#include "content/records/people/Mech.h"
#include "content/records/people/Person.h"
#include "content/records/places/Build.h"
#include "content/records/places/Camp.h"
#include "content/records/places/Explore.h"
#include "content/records/places/Map.h"
#include "content/records/places/Slot.h"
#include "content/records/recipes/Recipe.h"
#include "content/records/recipes/ShopItem.h"
#include "content/records/recipes/Story.h"
#include "content/records/recipes/Want.h"
#include "save/records/EnumMembers.h"

// Items, people, recipes, and the grids of map and camp with their slots.

namespace ThornwakeIsland::Format
{

// The kinds run from 450 for Resource to 456 for Hat. An item that is none of them can be written
// only if its class is exactly Item; otherwise WriteKind throws.
template<> struct Stored<Data::Item>
{
    using Kinds = KindsFrom<450, Data::Resource, Data::Food, Data::Buff, Data::Tool, Data::Key, Data::Part, Data::Hat>;

    template<class Io> static void Fields(Io& field, Data::Item& item)
    {
        field(1, item.Amount);
        field(2, item.Duration);
        // Skipped under the mark Given::Object; amount, duration and layout don't depend on it.
        field.FromContent(3, item.DescriptionInfo);
        field.FromContent(4, item.IconInfo);
        field(5, item.Layout);
    }
};

// The message under 450, with nothing listed for it here, is what makes a saved item a Resource.
template<> struct Stored<Data::Resource> : NoFields
{
};

template<> struct Stored<Data::Food>
{
    template<class Io> static void Fields(Io& field, Data::Food& food)
    {
        field(1, food.HealthModifiers);
        field(2, food.EnergyModifiers);
    }
};

template<> struct Stored<Data::Buff>
{
    template<class Io> static void Fields(Io& field, Data::Buff& buff) { field(1, buff.Modifiers); }
};

template<> struct Stored<Data::Tool>
{
    template<class Io> static void Fields(Io& field, Data::Tool& tool) { field(1, tool.SkillModifiers); }
};

template<> struct Stored<Data::Key>
{
    template<class Io> static void Fields(Io& field, Data::Key& key) { field(1, key.Visible); }
};

template<> struct Stored<Data::Part>
{
    template<class Io> static void Fields(Io& field, Data::Part& part) { field(1, part.Type); }
};

template<> struct Stored<Data::Hat>
{
    template<class Io> static void Fields(Io& field, Data::Hat& hat) { field(1, hat.SkillModifiers); }
};

// A Bird goes under 800 and a Mech under 801, inside the Person message and ahead of the fields
// below, as WriteClass handles kinds first.
template<> struct Stored<Data::Person>
{
    using Kinds = KindsFrom<800, Data::Bird, Data::Mech>;

    template<class Io> static void Fields(Io& field, Data::Person& person)
    {
        field.FromContent(1, person.DescriptionInfo);
        field.FromContent(2, person.IconInfo);
        field.FromContent(3, person.LookInfo);
        field(4, person._LegacyHealth);
        field(5, person.Energy);
        field(6, person.Equipment);
        field(7, person.Assignment);
        field(8, person.Skills);
        field(9, person.Vanilla);
        // Each text gets a wrapper with a number. When two people share a text, the first wrapper
        // holds the number and the text, the second only the number. An absent text throws.
        field.Numbered(10, person._LegacyCanEat);
        field(11, person.Charge);
    }
};

template<> struct Stored<Data::Bird>
{
    template<class Io> static void Fields(Io& field, Data::Bird& bird)
    {
        field(1, bird.Type);
        field(2, bird.Rarity);
        field(3, bird.Points);
    }
};

template<> struct Stored<Data::Mech>
{
    template<class Io> static void Fields(Io& field, Data::Mech& mech)
    {
        field(1, mech.Items);
        field(2, mech.Crew);
    }
};

template<> struct Stored<Data::Recipe>
{
    using Kinds = KindsFrom<650, Data::Want, Data::Story, Data::ShopItem>;

    template<class Io> static void Fields(Io& field, Data::Recipe& recipe)
    {
        // Left out only under Given::Story; a recipe marked Given::Object still writes it, the
        // reverse of FromContent.
        field.FromRecipe(1, recipe.Content);
        field(2, recipe.ForceUpgrade);
    }
};

template<> struct Stored<Data::Want>
{
    template<class Io> static void Fields(Io& field, Data::Want& want)
    {
        field(1, want.Amount);
        field(2, want.Version);
    }
};

template<> struct Stored<Data::Story>
{
    template<class Io> static void Fields(Io& field, Data::Story& story)
    {
        field(9, story.Telling);
        // Named also gives the location's class when the location is new. One that is still being
        // written already has its number, so a way back to it ends here and doesn't go round.
        field.Named(10, story.Location);
        field(11, story.People);
        field(12, story.Progress);
        field(13, story.IgnoreInterupt);
    }
};

template<> struct Stored<Data::ShopItem>
{
    template<class Io> static void Fields(Io& field, Data::ShopItem& item)
    {
        field(1, item.Type);
        field(2, item.Dependency);
    }
};

// The range starts at 751, so MapSlot is 751 and CampSlot 752.
template<> struct Stored<Data::Slot>
{
    using Kinds = KindsFrom<751, Data::MapSlot, Data::CampSlot>;

    template<class Io> static void Fields(Io& field, Data::Slot& slot)
    {
        field(1, slot.PosX);
        field(2, slot.PosY);
        field(3, slot.SizeX);
        field(4, slot.SizeY);
        field(5, slot.SlotId);
    }
};

template<> struct Stored<Data::MapSlot>
{
    template<class Io> static void Fields(Io& field, Data::MapSlot& slot) { field(1, slot._LegacyExplore); }
};

template<> struct Stored<Data::CampSlot>
{
    template<class Io> static void Fields(Io& field, Data::CampSlot& slot) { field(1, slot._LegacyBuild); }
};

template<> struct Stored<Data::Map>
{
    template<class Io> static void Fields(Io& field, Data::Map& map)
    {
        field(1, map.NumOfHorizontalTiles);
        field(2, map.NumOfVerticalTiles);
        field(3, map.TileWidth);
        field(4, map.TileHeight);
        // Messages wraps each entry in a message with a length, key under 1 and value under 2,
        // where a plain call would use a group. An int key is written at 0 too.
        field.Messages(5, map._LegacySlots);
        field.Messages(6, map.FixedSlots);
        field.Messages(7, map.DynamicSlots);
    }
};

// The first four numbers match those of Map, but the tables don't: 6 is _LegacyTiers here and
// FixedSlots there.
template<> struct Stored<Data::Camp>
{
    template<class Io> static void Fields(Io& field, Data::Camp& camp)
    {
        field(1, camp.NumOfHorizontalTiles);
        field(2, camp.NumOfVerticalTiles);
        field(3, camp.TileWidth);
        field(4, camp.TileHeight);
        field.Messages(5, camp._LegacySlots);
        field.Messages(6, camp._LegacyTiers);
        field.Messages(7, camp.Slots);
        field.Messages(8, camp.Tiers);
    }
};

}
