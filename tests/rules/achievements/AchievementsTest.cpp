#include "content/records/game/GameData.h"
#include "content/store/Collection.h"
#include "engine/device/Files.h"
#include "engine/device/MemoryDisk.h"
#include "rules/achievements/AchievementManager.h"
#include "save/ObjectStream.h"
#include "support/Island.h"

namespace ThornwakeIsland
{

class Achievements : public Island
{
protected:
    Achievements() : content(Compile(""))
    {
        Start(content);
        AchievementManager::Load();
    }

    static Achievement& Get(std::string_view name) { return *AchievementManager::GetAchievement("achievement_" + std::string(name)); }
    static void Gather(const char* resource, float amount) { AchievementManager::TriggerEvent(EventTrigger::COLLECT, resource, amount); }

    std::string content;
};

TEST_F(Achievements, AllOfAKindCountAndEachIsShownAfterTheOneBefore)
{
    EXPECT_EQ(AchievementManager::Achievements().size(), 51u);
    Gather("resource_wood", 3000);
    EXPECT_TRUE(Get("logroller_1").IsCompleted());
    EXPECT_TRUE(Get("logroller_2").IsCompleted());
    EXPECT_EQ(Get("logroller_3").counter, 3000);
    EXPECT_EQ(Get("tailor_1").counter, 0);

    EXPECT_FALSE(Get("logroller_2").IsVisible());
    Get("logroller_1").ClaimReward();
    EXPECT_FALSE(Get("logroller_1").IsVisible());
    EXPECT_TRUE(Get("logroller_2").IsVisible());
}

TEST_F(Achievements, ATotalNeverFalls)
{
    AchievementManager::TriggerEvent(EventTrigger::HAVE_FRIEND, "", 5, false);
    AchievementManager::TriggerEvent(EventTrigger::HAVE_FRIEND, "", 2, false);
    EXPECT_EQ(Get("chum_3").counter, 5);
}

TEST_F(Achievements, BelongToTheirGame)
{
    Gather("resource_wood", 600);
    Get("logroller_1").ClaimReward();
    std::string save = Save();

    Start(content);
    AchievementManager::Load();
    EXPECT_EQ(Get("logroller_1").counter, 0) << "a new game begins at nothing";
    EXPECT_FALSE(Get("logroller_1").rewardClaimed);

    Start(content, save);
    AchievementManager::Load();
    EXPECT_EQ(Get("logroller_2").counter, 600);
    EXPECT_TRUE(Get("logroller_1").rewardClaimed);
}

TEST_F(Achievements, OfEarlierBuildsAreTakenOver)
{
    Engine::MemoryDisk disk;
    Engine::Files::SetDisk(&disk);
    Engine::Files::SetRoot("/data");
    std::vector<ObjectStream::Entry> kept = {{{"id", "achievement_logroller_1"}, {"counter", 600.f}, {"rewardClaimed", true}}};
    Engine::Files::WriteWhole("/data/Achievements.save", ObjectStream::Write("AchievementsData", "AchievementData", kept));

    Start(content);
    AchievementManager::Load();
    EXPECT_EQ(Get("logroller_1").counter, 600);
    EXPECT_TRUE(Get("logroller_1").rewardClaimed);
    EXPECT_FALSE(Engine::Files::Exists("/data/Achievements.save"));
    Engine::Files::SetDisk(nullptr);
    Engine::Files::SetRoot("");
}

}
