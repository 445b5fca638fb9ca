#include "rules/events/MailShip.h"

#include "content/records/places/Build.h"
#include "content/records/places/Explore.h"
#include "content/records/recipes/Story.h"
#include "content/store/Collection.h"
#include "rules/helpers/ItemExtension.h"
#include "rules/helpers/LockExtension.h"
#include "rules/wants/WantManager.h"
#include "support/Island.h"

namespace ThornwakeIsland
{

using Data::Collection;
using Logic::MailShip::IsInBay;

TEST_F(Island, SeesTheMailShipUntilHerFarewellIsReadAndWeeksLaterForADay)
{
    Start(Shipped());
    auto* mail = Collection::GetObject<Data::Build>("build_mailsack");
    EXPECT_FALSE(IsInBay());

    Logic::LockExtension::Unlock(mail);
    EXPECT_TRUE(IsInBay());
    Collection::AddStory("story_ship_leaves", New<Data::Story>());
    Logic::ItemExtension::ChangeToFull(mail->Amount);
    Wait(TimeSpan::FromDays(3));
    EXPECT_TRUE(IsInBay()) << "she has nobody to say goodbye to yet";
    Collection::RemoveStory("story_ship_leaves");
    EXPECT_FALSE(IsInBay());

    Collection::AddStory("story_whole_list", New<Data::Story>());
    EXPECT_TRUE(IsInBay());
    Collection::RemoveStory("story_whole_list");
    Logic::LockExtension::Unlock(Collection::GetObject("key_second_visit"));
    EXPECT_TRUE(IsInBay());
    Wait(TimeSpan::FromHours(25));
    EXPECT_FALSE(IsInBay());
}

TEST_F(Island, HearsWhereToGoWhenTheMooringStandsAndNobodyHasSeenTheFishRace)
{
    auto isTold = [](const char* story) { return Collection::GameData()->Stories.Get(story) != nullptr; };
    for (bool isFound : {false, true})
    {
        Start(Shipped());
        Logic::ItemExtension::ChangeToFull(Collection::GetObject<Data::Build>("build_mooring")->Amount);
        auto* maud = Collection::GetObject("person_maud");
        Logic::WantManager::TriggerWants(maud, maud);
        EXPECT_FALSE(isTold("story_see_fish_race")) << "it isn't on the map yet";

        auto* race = Collection::GetObject<Data::Explore>("explore_fish_race");
        Logic::LockExtension::Unlock(race);
        if (isFound)
        {
            Logic::ItemExtension::ChangeToFull(race->Discover->Amount);
            Logic::WantManager::TriggerWants(race, race);
        }
        Logic::WantManager::TriggerWants(maud, maud);
        EXPECT_EQ(isTold("story_see_fish_race"), !isFound);
        EXPECT_EQ(isTold("story_ship_arrives"), isFound);
    }
}

}
