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

// Whoever comes when a place has long been found.
class LateCompany : public Castaways
{
protected:
    void FindWholly(const char* place)
    {
        Reopen({});
        Play(std::string("<unlock><one id='") + place + "'/></unlock>");
        auto* site = Collection::GetObject<Data::Explore>(place);
        Logic::LockExtension::Unlock(site->Discover);
        Logic::ItemExtension::ChangeToFull(site->Discover->Amount);
        Logic::LocationExtension::ChangeFromDiscoverToSearch(site);
    }

    // What is told when Odile is there and somebody comes home from the place.
    static bool IsTold(const char* story, const char* place)
    {
        Play("<unlock><one id='person_oliver'/></unlock>");
        auto* site = Collection::GetObject<Data::Explore>(place);
        Logic::WantManager::TriggerWants(site, site);
        return Collection::GameData()->Stories.Get(story);
    }
};

TEST_F(LateCompany, HearsOdilesStory)
{
    const char *place = "explore_ice_lake", *story = "story_winter_scarf";
    for (bool isCarriedOver : {false, true})
    {
        FindWholly(place);
        Restart({}, isCarriedOver);
        EXPECT_TRUE(IsTold(story, place)) << isCarriedOver;
        Collection::RemoveStory(story);
        EXPECT_FALSE(IsTold(story, place)) << "once";
    }

    FindWholly(place);
    Data::Amount& left = *Logic::Wants::GetWant("want_winter_scarf")->Amount;
    left.RawCurrent = 0; // it was read when each want could fire once
    left.Unlimited = false;
    Restart({}, true);
    EXPECT_FALSE(IsTold(story, place));
}

}
