#include "support/Playing.h"

#include "content/records/places/Build.h"
#include "content/records/places/Explore.h"
#include "content/store/Collection.h"
#include "rules/achievements/AchievementManager.h"
#include "rules/managers/Task.h"

namespace ThornwakeIsland
{

using Data::Collection;

using AchievementsOfTheIsland = Playing;

// Who has done everything that can be done once has all of these achievements, but for those that are hidden.
TEST_F(AchievementsOfTheIsland, AskForNoMoreThanThereIs)
{
    Start();
    std::vector<Data::Location*> sites;
    for (auto* site : Collection::GetGroup<Data::Explore>("explore")) sites.push_back(site);
    for (Data::Location* site : sites) Logic::OnTask.Raise(Logic::Task::Discovered, site);
    sites.clear();
    for (auto* site : Collection::GetGroup<Data::Build>("build")) sites.push_back(site);
    for (Data::Location* site : sites) Logic::OnTask.Raise(Logic::Task::Built, site);

    int reached = 0;
    for (const Achievement& one : AchievementManager::Achievements())
    {
        using enum EventTrigger;
        if (one.eventType != COMPLETE_EXPLORE && one.eventType != COMPLETE_BUILD && one.eventType != BUILD_TOOL && one.eventType != UPGRADE)
            continue;
        reached += one.IsCompleted();
        EXPECT_EQ(one.IsCompleted(), AchievementManager::HasIslandEnoughFor(one)) << one.id;
    }
    EXPECT_GE(reached, 5) << "three places and two numbers of buildings";
}

}
