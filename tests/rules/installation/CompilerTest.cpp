#include "support/Island.h"

#include "content/reading/Factory.h"
#include "content/records/places/Build.h"
#include "content/records/places/Camp.h"
#include "content/records/places/Explore.h"
#include "content/records/places/Map.h"
#include "content/store/Collection.h"
#include "engine/draw/pictures/Assets.h"
#include "rules/installation/Installation.h"
#include "rules/wants/Wants.h"
#include "save/GameDataSerializer.h"

using namespace ThornwakeIsland;
using namespace ThornwakeIsland::Data;

TEST_F(Island, TheShippedContentStartsANewGame)
{
    Start(Engine::Assets::Text("content/CookBookData"));
    auto* version = GameDataSerializer::Read<CookBookVersion>(Engine::Assets::Text("content/CookBookVersion"));
    EXPECT_EQ(version->Version, Collection::CookBookVersion()->Version);
    EXPECT_EQ(Describe("resource_gem"), "resource_gem open 60/2000000000");
    EXPECT_FALSE(Collection::GetObject("explore_beach")->Lock->State);
    EXPECT_TRUE(Collection::GetObject("explore_ridge")->Lock->State);
    EXPECT_EQ(Logic::Wants::GetWantsFromTrigger("explore_ridge").size(), 3u + 5u) << "its own, and what any place tells in winter";
}

TEST_F(Island, SlotsAreNumberedInTheOrderOfTheirDocument)
{
    Compile("<explore id='bay'><discover/></explore><build id='hut'><tier id='line'/></build><build id='shed'><tier id='line'/></build>"
            "<crate><mech id='digger'/></crate><food id='fish'/>",
            40, 1,
            "<map><objectgroup name='fixedSlots'><object name='nowhere' x='1' y='2'/><object name='bay' x='7' y='100'/></objectgroup>"
            "<group><objectgroup name='dynamicSlots'><object x='5' y='6'/></objectgroup></group></map>",
            "<camp><object name='bay'/><object name='hut' x='3' y='4' width='5' height='6'/><row><object name='shed'/></row></camp>");

    const CookBook& content = *Collection::CookBook();
    const Slot* bay = content.Map->FixedSlots.Get(1);
    EXPECT_EQ(bay->Id, "bay");
    EXPECT_EQ(bay->PosX, 7);
    EXPECT_EQ(bay->PosY, -100);
    EXPECT_EQ(bay->Owner, Collection::GetObject("bay"));
    EXPECT_EQ(Collection::GetObject<Explore>("bay")->SlotId, 1);
    EXPECT_EQ(content.Map->FixedSlots.Get(0)->Owner, nullptr);
    EXPECT_EQ(content.Map->FixedSlots.Get(0)->PosX, 0);
    EXPECT_EQ(content.Map->DynamicSlots.Get(0)->PosY, -6);

    EXPECT_EQ(content.Camp->Slots.Count(), 2);
    EXPECT_EQ(content.Camp->Tiers.Get("line").Count(), 2);
    EXPECT_EQ(Collection::GetObject<Build>("shed")->SlotId, 1);

    EXPECT_TRUE(Collection::GetObject("digger_rehab"));
    EXPECT_FALSE(Collection::GetObject("fish"));
}

struct BrokenContent
{
    const char* Elements;
    const char* Map;
    const char* Camp;
    const char* Message;
};

TEST_F(Island, ContentThatCannotBeCompiledLeavesTheOneBefore)
{
    Start(Compile("<forage id='palm'/>"));
    const CookBook* before = Collection::CookBook();
    for (const BrokenContent& c : {
             BrokenContent{"\n<build id='hut'>\n<tier category='Roof'/></build>", "", "",
                           "line 2, <build>: <tier> of hut: category=\"Roof\" is none of"},
             BrokenContent{"\n\n<key id='a'/>\n<hat id='a'/>", "", "", "line 4, <hat>: "},
             BrokenContent{"<hat>", "", "", "line 1: "},
             BrokenContent{"", "<map>\n<objectgroup name='fixedSlots'><object x='1' y='2'/></objectgroup></map>", "", "line 2, <object>: "},
             BrokenContent{"<build id='hut'/>", "", "<camp><object name='hut'/></camp>", "line 1, <object>: hut has no tier"},
         })
        try
        {
            Compile(c.Elements, 40, 1, c.Map, c.Camp);
            ADD_FAILURE() << c.Message;
        }
        catch (const std::exception& error)
        {
            EXPECT_EQ(std::string(error.what()).substr(0, std::string(c.Message).size()), c.Message);
            EXPECT_EQ(Collection::CookBook(), before);
            EXPECT_FALSE(Installation::IsCreatingCookbok());
            EXPECT_TRUE(Collection::GetObject("palm"));
        }
}
