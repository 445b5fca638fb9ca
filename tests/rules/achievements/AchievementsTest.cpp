#include "content/records/game/GameData.h"
#include "content/records/places/Forage.h"
#include "content/store/Collection.h"
#include "engine/device/Files.h"
#include "engine/device/MemoryDisk.h"
#include "rules/achievements/AchievementManager.h"
#include "rules/buffs/BuffHelper.h"
#include "save/ObjectStream.h"
#include "support/Castaways.h"

namespace ThornwakeIsland
{

using Data::Collection;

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
    EXPECT_TRUE(Get("tailor_1").IsUnlocked());
    Get("tailor_1").counter = -1;
    EXPECT_FALSE(Get("tailor_1").IsUnlocked());
}

TEST_F(Achievements, ATotalNeverFalls)
{
    AchievementManager::TriggerEvent(EventTrigger::HAVE_FRIEND, "", 5, false);
    AchievementManager::TriggerEvent(EventTrigger::HAVE_FRIEND, "", 2, false);
    EXPECT_EQ(Get("chum_3").counter, 5);
    EXPECT_FALSE(Get("chum_3").TriggerEvent(EventTrigger::HAVE_FRIEND, "", 9, false));
    EXPECT_TRUE(Get("chum_3").TriggerEvent(EventTrigger::HAVE_FRIEND, "", 10, false)) << "that has completed it";
    EXPECT_FALSE(Get("chum_3").TriggerEvent(EventTrigger::HAVE_FRIEND, "", 11, false)) << "it was before";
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

// An island where all work takes a minute, and Al does it.
class Deeds : public Castaways
{
protected:
    Deeds()
    {
        Open(Compile(R"(
            <resource id='resource_wood'><amount max='99'/></resource><part id='shell'><amount max='9'/></part>
            <tool id='spade'><skillModifier type='forage' current='2'/></tool>
            <person id='person_al'><energy max='20' current='10'/><equipment/><skill type='forage' current='4' max='9'/><skill type='explore' current='4' max='9'/><skill type='build' current='4' max='9'/></person>
            <explore id='explore_palms'><discover><amount max='8'/><duration minutes='1'/></discover><search><duration minutes='1'/></search></explore>
            <forage id='palm'><amount max='8'/><duration minutes='1'/><gain><itemAmount id='resource_wood' current='50'/></gain></forage>
            <forage id='spades'><gain><itemAmount id='spade' current='1'/></gain></forage>
            <build id='hut'><tier id='hut' category='Utility' level='1' order='1'/><amount max='8'/><duration minutes='1'/></build>
            <build id='house'><tier id='hut' category='Utility' level='2' order='1'/><amount max='8'/><duration minutes='1'/></build>
            <build id='forge'><tier id='forge' category='Tool' level='1' order='1'/><amount max='4'/><duration minutes='1'/></build>
            <init><unlock><all id='person'/><all id='explore'/><all id='forage'/><one id='hut'/><one id='forge'/></unlock></init>)"));
        AchievementManager::Load();
    }

    void WorkAt(std::string_view place)
    {
        ASSERT_TRUE(Send(Who("al"), place)) << place;
        Logic::Work::SendAll();
        Tick(60);
    }

    // Al takes what was put out last.
    void TakeNewest() { WorkAt(Collection::GetGroup<Data::Forage>("forage").back()->Id.View()); }

    // What was counted since it was last asked: "taskmaster 2 ".
    std::string Counted()
    {
        std::string news;
        for (const Achievement& achievement : AchievementManager::Achievements())
            if (float more = achievement.counter - std::exchange(before[achievement.id], achievement.counter);
                more && achievement.id.ends_with("_1"))
                news += achievement.id.substr(12, achievement.id.size() - 14) + " " + std::to_string(int(more)) + " ";
        return news;
    }

    std::map<std::string, float> before;
};

TEST_F(Deeds, AreCounted)
{
    WorkAt("explore_palms");
    EXPECT_EQ(Counted(), "taskmaster 1 ");
    WorkAt("explore_palms");
    EXPECT_EQ(Counted(), "adventurer 1 taskmaster 1 ");
    WorkAt("hut");
    WorkAt("hut");
    EXPECT_EQ(Counted(), "architect 1 taskmaster 2 ");
    WorkAt("forge");
    EXPECT_EQ(Counted(), "architect 1 taskmaster 1 toolsmith 1 ");
    Play("<upgrade from='hut' to='house'/>");
    EXPECT_EQ(Counted(), "developer 1 ");

    WorkAt("palm");
    EXPECT_EQ(Counted(), "taskmaster 1 ");
    WorkAt("palm");
    EXPECT_EQ(Counted(), "logroller 50 ") << "a harvest is no task";
    Play("<itemModifier id='resource_wood' current='-9'/><itemModifier id='shell' current='2'/>");
    EXPECT_EQ(Counted(), "part_role 1 ");

    WorkAt("spades");
    EXPECT_EQ(Counted(), "");
    Logic::BuffHelper::GeneratePotions(1);
    TakeNewest();
    EXPECT_EQ(Counted(), "healer 1 ");
    Logic::BuffHelper::GeneratePearl(Data::SkillType::Build);
    TakeNewest();
    EXPECT_EQ(Counted(), "consumer 1 ");
}

}
