#include "support/Playing.h"

#include "engine/device/App.h"
#include "engine/device/Preferences.h"
#include "engine/input/ScrollView.h"
#include "engine/letters/Label.h"
#include "game/tools/DeveloperTools.h"
#include "rules/achievements/AchievementManager.h"
#include "rules/places/ExploreHelper.h"
#include "rules/work/Hourglass.h"
#include "services/analytics/AnalyticsManager.h"
#include "settings/IssueReport.h"
#include "settings/LanguageItem.h"
#include "settings/LanguageView.h"
#include "settings/Links.h"
#include "support/PretendNetwork.h"

#include <gmock/gmock.h>

using namespace ThornwakeIsland;
using namespace Engine;
using testing::HasSubstr;
using testing::Not;

namespace
{

class SettingsWindow : public Playing
{
protected:
    SettingsWindow()
    {
        Outside::Social = &network;
        EXPECT_EQ(Start(), "");
        AnswerStories();
    }
    ~SettingsWindow() override
    {
        AnalyticsManager::GameServicesAlias.Set("");
        Outside::Reset();
    }

    void Tap(const std::string& node)
    {
        stage.Tap(*stage.Find(node));
        stage.Run(0.8);
    }

    PretendNetwork network;
};

}

TEST_F(SettingsWindow, KeepsWhatIsSwitched)
{
    Tap("settings key");
    Tap("settings/body/notifications");
    Tap("settings/body/sound");
    EXPECT_TRUE(stage.Sees("Notifications off"));
    Quit();
    EXPECT_EQ(Start(), "");
    Tap("settings key");
    EXPECT_TRUE(stage.Sees("Notifications off"));
    EXPECT_TRUE(stage.Sees("Sound off"));
    EXPECT_EQ(Preferences::GetInt("notifications_toggle", 1), 0);
}

TEST_F(SettingsWindow, MarksTheLanguageThatWasChosen)
{
    for (const std::string chosen : {"de", LanguageView::DeviceLanguage, "en"})
    {
        LanguageView::instance->SetLanguage(chosen);
        LanguageView::instance->Show();
        stage.Run(0.8);
        std::string marked;
        for (const LanguageItem* item : LanguageView::instance->scrollRect->Content->AllBelow<LanguageItem>())
            if (item->chosen->IsActive()) marked += item->text->Plain() + ".";
        EXPECT_EQ(marked, chosen == "de" ? "Deutsch." : chosen == "en" ? "English." : "Same as this device.");
        stage.Key(Key::Back);
        stage.Run(0.8);
    }
}

TEST_F(SettingsWindow, CountsFriendsOnlyWhereThereIsANetwork)
{
    Logic::ExploreHelper::GenerateFriendExplore("explore_social_1_cora");
    stage.Run(1.1);
    EXPECT_EQ(stage.TextOf("settings key/badge"), "1");
    Outside::Reset();
    stage.Run(1.1);
    EXPECT_EQ(stage.TextOf("settings key/badge"), "");
}

TEST_F(SettingsWindow, TellsWhatWaitsBehindIt)
{
    EXPECT_EQ(stage.TextOf("settings key/badge"), "");
    AchievementManager::TriggerEvent(EventTrigger::HEAL, "", 3);
    stage.Run(1.1);
    EXPECT_EQ(stage.TextOf("settings key/badge"), "1");
    Tap("settings key");
    EXPECT_EQ(stage.TextOf("settings/body/achievements/badge"), "1");
    Tap("settings/body/achievements");
    AchievementManager::GetAchievement("achievement_healer_1")->ClaimReward();
    stage.Run(0.1);
    EXPECT_EQ(stage.TextOf("settings key/badge"), "") << "at once";
    stage.Key(Key::Back);
    stage.Run(0.8);
    EXPECT_FALSE(stage.Sees("AchievementItem"));
    EXPECT_TRUE(stage.Sees("settings/body/sound")) << "they were opened from there";
}

TEST_F(SettingsWindow, TellsOfGemsThatNobodyLooksForThere)
{
    auto isTold = [this](float within)
    { return stage.RunUntil([this] { return stage.Sees("5  wait behind the cogwheel. You have done rather well."); }, within); };
    Tap("settings key");
    AchievementManager::TriggerEvent(EventTrigger::HEAL, "", 3);
    EXPECT_FALSE(isTold(20)) << "not over a window";
    stage.Key(Key::Back);
    EXPECT_TRUE(isTold(20));
    Tap("settings key");
    EXPECT_FALSE(isTold(0.1f)) << "it makes room";
    stage.Key(Key::Back);
    EXPECT_FALSE(isTold(20)) << "once a day is enough";
    Data::Hourglass::AddOffset(TimeSpan::FromDays(1));
    EXPECT_TRUE(isTold(20));
}

TEST_F(SettingsWindow, SaysWhereALinkLeads)
{
    Links::Open("gopher://thornwake.example/faq/?from=island");
    stage.Run(0.5);
    EXPECT_TRUE(stage.Sees("The rest happens outside the game: thornwake.example/faq/"));
}

TEST_F(SettingsWindow, LeadsDevelopersToTheirTools)
{
    for (bool areOffered : {false, true})
    {
        DeveloperTools::AreOffered = areOffered;
        Tap("settings key");
        Tap("settings/body/version");
        EXPECT_EQ(stage.Sees("tools key"), areOffered);
        if (!areOffered) stage.Key(Key::Back);
        stage.Run(1);
    }
    Tap("tools key");
    EXPECT_TRUE(stage.Sees("tools"));
}

// There is nothing to log in to.
TEST_F(SettingsWindow, ShowsNoGameServices)
{
    Tap("settings key");
    ASSERT_TRUE(stage.Find("settings/body/game services"));
    EXPECT_FALSE(stage.Find("settings/body/game services")->IsShown());
}

TEST_F(SettingsWindow, ReportsAProblemWithoutSecrets)
{
    AnalyticsManager::GameServicesAlias.Set("Maud & co #1?100%");
    std::string address = IssueReport::Address();
    EXPECT_TRUE(address.starts_with("mailto:support@thornwake.example?subject=Thornwake%20Island%20Issue%20Report&body="));
    EXPECT_THAT(address, HasSubstr("Game%20Center%20Alias%3A%20Maud%20%26%20co%20%231%3F100%25%0A"));
    EXPECT_THAT(address, Not(HasSubstr(" ")));
    EXPECT_THAT(address, Not(HasSubstr(App::DeviceId()))) << "players log in with it";
}
