#include "content/records/Amount.h"
#include "content/records/places/Explore.h"
#include "content/records/recipes/Want.h"
#include "content/store/Collection.h"
#include "rules/helpers/ItemExtension.h"
#include "rules/helpers/LocationExtension.h"
#include "rules/helpers/LockExtension.h"
#include "rules/wants/WantManager.h"
#include "rules/wants/Wants.h"
#include "support/Castaways.h"

namespace ThornwakeIsland
{
using Data::Collection;

// The yeti's scarf lies under the ice, and Odile knows the stitch. She may come when he has long been wearing it.
class LateCompany : public Castaways
{
protected:
    static Data::Explore* Lake() { return Collection::GetObject<Data::Explore>("explore_ice_lake"); }

    static void ComeHome() { Logic::WantManager::TriggerWants(Lake(), Lake()); }

    void FindLake()
    {
        Reopen({});
        Play("<unlock><one id='explore_ice_lake'/></unlock>");
        Logic::LockExtension::Unlock(Lake()->Discover);
        Logic::ItemExtension::ChangeToFull(Lake()->Discover->Amount);
        ComeHome();
        Logic::LocationExtension::ChangeFromDiscoverToSearch(Lake());
    }

    // What she has to say of it.
    static std::string Told()
    {
        Play("<unlock><one id='person_oliver'/></unlock>");
        ComeHome();
        for (const char* story : {"story_winter_scarf", "story_winter_scarf_worn"})
            if (Collection::RemoveStory(story)) return story;
        return "";
    }
};

TEST_F(LateCompany, HearsOdilesStory)
{
    for (bool isCarriedOver : {false, true})
    {
        FindLake();
        Restart({}, isCarriedOver);
        EXPECT_EQ(Told(), "story_winter_scarf_worn") << isCarriedOver;
        EXPECT_EQ(Told(), "") << "once";
    }

    FindLake();
    Data::Amount& left = *Logic::Wants::GetWant("want_winter_scarf")->Amount;
    left.RawCurrent = 0; // it was read when each want could fire once
    left.Unlimited = false;
    Restart({}, true);
    EXPECT_EQ(Told(), "");

    Reopen({});
    Play("<unlock><one id='explore_ice_lake'/></unlock>");
    EXPECT_EQ(Told(), "");
    Lake()->Amount->RawCurrent = Lake()->Amount->Max * 0.8f;
    EXPECT_EQ(Told(), "story_winter_scarf") << "she was there in time";
    Logic::ItemExtension::ChangeToFull(Lake()->Discover->Amount);
    for (int times = 0; times < 2; ++times) EXPECT_EQ(Told(), "");
}

}
