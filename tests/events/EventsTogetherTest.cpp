#include "events/YearOnTheIsland.h"

#include "content/records/game/World.h"
#include "events/isles/DamselIsleView.h"
#include "events/isles/DamselManager.h"
#include "events/isles/TempleManager.h"
#include "events/pirates/PirateManager.h"
#include "rules/installation/Installation.h"
#include "rules/isles/IsleWords.h"
#include "rules/settings/GlobalSettings.h"
#include "save/SaveLoad.h"
#include "ui/game/Game.h"

#include <algorithm>

using namespace Engine;
using namespace ThornwakeIsland;
using Data::Collection;
using Data::Installation;

namespace
{

// A season is on, the pirates are here, a tower grows, and the temple is seen.
class EventsTogether : public YearOnTheIsland
{
protected:
    void HaveAll()
    {
        Know({"explore_meadow", "explore_waterfall", "explore_valley", "explore_bay"});
        stage.Run(65);
        AnswerByLuck();
        TempleManager::instance->Load();
        stage.Run(3);
        AnswerByLuck();
        Logic::Isles::OnCastleStage.Raise(4);
        ExpectAll();
    }

    static void ExpectAll()
    {
        EXPECT_EQ(Collection::Flavor, "halloween");
        for (const char* place : {"explore_graveyard", "explore_damsel", "explore_pirates"}) EXPECT_TRUE(IsOpen(place)) << place;
        EXPECT_TRUE(TempleManager::instance->IsInitialized());
        EXPECT_EQ(PirateManager::instance->State().Type, PirateStateType::Active);
    }
};

}

TEST_F(EventsTogether, BeginAnewInAnotherGame)
{
    GoTo(2026, 10, 24); // a Saturday
    ASSERT_EQ(Start(), "");
    AnswerStories();
    const std::string other = *Installation::SaveLoad().GameDataToByteArray(Collection::GameData());
    HaveAll();
    ASSERT_TRUE(PirateManager::instance->ForceFlagReward("flag01_r"));

    ASSERT_TRUE(Game::ReloadWithGame(other));
    stage.Run(2);
    ASSERT_TRUE(stage.RunUntil(&Game::IsReady, 10));
    stage.Run(65);
    EXPECT_EQ(Collection::Flavor, "");
    for (const char* place : {"explore_graveyard", "explore_damsel", "explore_pirates", "explore_pier"})
        EXPECT_FALSE(IsOpen(place)) << place;
    EXPECT_FALSE(DamselManager::instance->IsTeased() || DamselManager::instance->IsleView());
    EXPECT_FALSE(TempleManager::instance->IsInitialized() || Sees("temple isle"));
    EXPECT_EQ(PirateManager::instance->State().Type, PirateStateType::Init);

    // It has all of them from the beginning.
    Know({"explore_meadow", "explore_waterfall", "explore_valley", "explore_bay"});
    stage.Run(65);
    EXPECT_TRUE(IsTold("story_halloween_intro") && IsTold("story_damsel_tease") && IsTold("story_pirates_first_intro"));
    EXPECT_EQ(DamselManager::instance->Data().currentStage, 1);
    EXPECT_EQ(std::ranges::count(PirateManager::instance->State().Data->flags, 0), 28);
}

TEST_F(EventsTogether, BearWhateverIsToldFromOutside)
{
    Begin(2026, 10, 24);
    HaveAll();
    auto tell = [this](const std::string& key, const std::string& text)
    {
        GlobalSettings::ParseRemote({{key, text}});
        stage.Run(2);
    };
    std::map<std::string, std::string> right;
    for (const char* key : {"liveEvents", "pirateSettings", "damselEventSettings", "xmasRewards", "dailyRewardData"})
    {
        right[key] = GlobalSettings::GetString(key);
        for (const char* text :
             {"", "0", "[]", "{", "{}", R"({"events":{},"Visit":0,"timestamp":[]})",
              R"({"events":[0,null,{},{"name":"halloween"},{"name":"halloween","init":0,"start":[],"end":null}],"timestamp":-1e99})",
              R"({"Visit":{"_start":-1e300,"_delay":1e-300,"_duration":1e300},"NumOfTries":-5,"Rewards":{"Flags":[],"SmallRewards":[]}})",
              R"({"Visit":{"_start":1e300,"_delay":-1,"_duration":"long"},"Rewards":[],"Hunt":[{}],"DailyRewards":[]})"})
        {
            tell(key, text);
            if (IsOpen("explore_pirates")) Visit("explore_pirates");
        }
    }
    for (const auto& [key, text] : right) tell(key, text);
    AnswerByLuck();
    stage.Run(65);
    ExpectAll();
}
