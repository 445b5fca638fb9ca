#include "content/records/Amount.h"
#include "content/records/places/Explore.h"
#include "content/records/recipes/Want.h"
#include "content/store/Collection.h"
#include "rules/helpers/ItemExtension.h"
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

TEST_F(LateCompany, HearsOdilesStories)
{
    struct Case
    {
        const char *Want, *Story, *Place;
    };
    for (const Case& c : {Case{"want_winter_scarf", "story_winter_scarf", "explore_ice_lake"},
                          Case{"want_rose_sail", "story_rose_sail", "explore_rose_path"}})
    {
        SCOPED_TRACE(c.Story);
        for (bool isCarriedOver : {false, true})
        {
            FindWholly(c.Place);
            Restart({}, isCarriedOver);
            EXPECT_TRUE(IsTold(c.Story, c.Place)) << isCarriedOver;
            Collection::RemoveStory(c.Story);
            EXPECT_FALSE(IsTold(c.Story, c.Place)) << "once";
        }

        FindWholly(c.Place);
        Data::Amount& left = *Logic::Wants::GetWant(c.Want)->Amount;
        left.RawCurrent = 0; // it was read when each want could fire once
        left.Unlimited = false;
        Restart({}, true);
        EXPECT_FALSE(IsTold(c.Story, c.Place));
    }
}

}
