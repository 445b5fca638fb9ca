#include "content/records/game/CookBook.h"
#include "content/records/places/Build.h"
#include "content/records/places/Explore.h"
#include "content/records/places/Map.h"
#include "content/store/Collection.h"
#include "rules/helpers/SlotExtension.h"
#include "support/Island.h"

namespace ThornwakeIsland
{

using Data::Collection;
using namespace Logic::SlotExtension;

TEST_F(Island, GivesEverythingItsPlace)
{
    Start(Compile("<explore id='beach'/><build id='hut'/>"));
    Data::Map* map = Collection::CookBook()->Map;
    auto add = [](Table<int, Data::Slot*>& slots, const char* id, float x)
    {
        auto* slot = New<Data::Slot>();
        slot->Id = id;
        slot->PosX = x;
        slot->SlotId = slots.Count();
        slots.Add(slot->SlotId, slot);
        return slot;
    };
    add(map->FixedSlots, "reef", 0);
    Data::Slot* shore = add(map->FixedSlots, "beach", 100);
    Data::Slot* near = add(map->DynamicSlots, nullptr, 199);
    add(map->DynamicSlots, nullptr, 200);

    Data::Base* beach = Collection::GetObject("beach");
    EXPECT_EQ(GetSlotByOwnerId(beach), shore);
    EXPECT_FALSE(HasSlot(beach));
    SetOwner(shore, beach);
    EXPECT_TRUE(HasSlot(beach) && !CanOwn(shore));

    auto* hunt = New<Data::HuntExplore>();
    hunt->Id = "beach";
    EXPECT_EQ(GetSlotByOwnerId(hunt), nullptr) << "hunts have no place of their own";
    EXPECT_EQ(GetFreeSlotsAroundTarget(map, shore, 100), (std::vector{near}));
    SetOwner(near, hunt);
    EXPECT_TRUE(HasSlot(hunt));
    EXPECT_TRUE(GetFreeSlotsAroundTarget(map, shore, 100).empty());
    EXPECT_EQ(GetSlotBySlotId(Collection::GetObject("food")), nullptr);
}

}
