#include "content/records/places/Build.h"
#include "content/records/places/Explore.h"
#include "content/store/Collection.h"
#include "rules/helpers/ItemExtension.h"
#include "rules/helpers/LockExtension.h"
#include "support/Castaways.h"

namespace ThornwakeIsland
{
using Data::Collection;

class Riders : public Castaways
{
};

TEST_F(Riders, SeeTheShipArrive)
{
    for (const char* seats : {"labor_wood_1", "labor_mech_8"})
    {
        SCOPED_TRACE(seats);
        Reopen({});
        Play(std::string("<unlock><one id='person_maud'/><one id='person_robert'/><one id='labor_food_1'/><one id='build_mooring'/>"
                         "<one id='explore_fish_race'/><one id='") +
             seats + "'/></unlock>");
        Logic::ItemExtension::ChangeToFull(Collection::GetObject<Data::Build>("build_mooring")->Amount);
        Logic::ItemExtension::ChangeToFull(Collection::GetObject<Data::Explore>("explore_fish_race")->Discover->Amount);
        Tick();
        for (const char* name : {"adam", "maud"}) EXPECT_TRUE(Send(Who(name), seats));
        EXPECT_TRUE(Send(Who("robert"), "labor_food_1"));
        PlayFor(1);
        EXPECT_FALSE(Logic::LockExtension::IsLocked(Collection::GetObject("build_mailsack"))) << "the ship doesn't come";
    }
}
}
