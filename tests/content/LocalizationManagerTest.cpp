/*
 * Runs the manager on a stage, with a pretend device and a web source that answers from two
 * strings. An update takes two requests: a question to the service, whose answer holds an address,
 * and the download of the table from there. Run lets time pass, and asked keeps a record of the
 * requests. The tests check when the manager asks, and that a bad answer at either step leaves the
 * stored texts in use.
 */
#include "content/language/LocalizationManager.h"
#include "content/language/Localization.h"
#include "engine/core/Stage.h"
#include "engine/device/Files.h"
#include "engine/device/Preferences.h"
#include "engine/device/PretendDevice.h"
#include "engine/device/Web.h"
#include "save/LanguagePack.h"

#include <gtest/gtest.h>

using namespace ThornwakeIsland;
using namespace Engine;

namespace
{

constexpr int CloseWord = 124;

std::string Pack(const ThornwakeIsland::Text& version)
{
    Data::LocalizationData table;
    table.DataVersion = version;
    table.Entries.Add(CloseWord, "Shut");
    return LanguagePack::Write(table);
}

class LocalizationManagerTest : public testing::Test
{
protected:
    LocalizationManagerTest()
    {
        Localization::SetLanguage("en", true);
        Localization::Get(CloseWord);
        // The table must carry the version in use at this moment, because texts of another version
        // are refused.
        table = Pack(Localization::CurrentVersion());
        Web::SetSource(
            [this](const WebRequest& request) -> WebAnswer
            {
                // The answer reads offer and table at the time of the request, so a test can
                // change them after this point.
                asked.push_back(request.Url + " " + request.Body);
                bool isQuestion = request.Url == "https://texts/update.php";
                return {200, isQuestion ? offer : table, ""};
            });
    }
    ~LocalizationManagerTest() override
    {
        // The file goes first, or the forced reload below would take its texts again.
        Files::Delete(Localization::CacheFile("en"));
        Localization::SetLanguage("en", true);
        Localization::Get(CloseWord);
    }

    void Start()
    {
        stage.Add("texts", [](Node& node) { node.Add<LocalizationManager>().ApiUrl = "https://texts/update.php"; });
    }

    void Run(double seconds)
    {
        for (double end = Time::Now() + seconds; Time::Now() < end; stage.Step()) Web::Step();
    }

    Stage stage;
    PretendDevice device;
    std::string offer = R"({"url":"https://texts/en"})", table;
    std::vector<std::string> asked;
};

}

TEST_F(LocalizationManagerTest, AsksOnceADayAndShowsTheNewTexts)
{
    Start();
    Run(9);
    // Nothing is asked in the first 9 seconds and both requests are through by 11, so starting the
    // game does not wait for the web.
    EXPECT_TRUE(asked.empty());
    Run(2);
    ASSERT_EQ(asked.size(), 2u);
    EXPECT_EQ(asked[0], "https://texts/update.php data=" +
                            Web::Escape(R"({"command":"LOCALIZATION_UPDATE","language_code":"en","version_data":"1","revision":0})"));
    EXPECT_EQ(Localization::Get(CloseWord), "Shut");

    // The check time is kept in single precision, which counts minutes in twos by now.
    stage.Pause(true);
    device.Pass(24 * 3600 - 120);
    stage.Pause(false);
    Run(11);
    EXPECT_EQ(asked.size(), 2u);
    stage.Pause(true);
    // The first wait was 86280 seconds, two minutes short of a day. These 300 take it past the day
    // by more than the rounding of the stored time.
    device.Pass(300);
    stage.Pause(false);
    Run(11);
    EXPECT_EQ(asked.size(), 4u);
}

struct RefusedUpdate
{
    const char* What;
    std::string Offer, Table;
    // Requests made in all: 1 when the answer ends the matter, 2 when the table was fetched and
    // then refused.
    size_t Questions;
};

TEST_F(LocalizationManagerTest, KeepsTheTextsInUseWhenAnythingIsWrong)
{
    // Copies, since the loop overwrites both members.
    std::string good = Pack(Localization::CurrentVersion()), offered = offer;
    for (const RefusedUpdate& c : {
             RefusedUpdate{"nothing new", R"({"error":1,"url":"https://texts/en"})", good, 1},
             RefusedUpdate{"no address", R"({"error":0,"url":""})", good, 1},
             RefusedUpdate{"no JSON", "<html>", good, 1},
             RefusedUpdate{"an empty download", offered, "", 2},
             RefusedUpdate{"a broken download", offered, good.substr(0, 5), 2},
             RefusedUpdate{"texts of another version", offered, Pack("other"), 2},
         })
    {
        offer = c.Offer;
        table = c.Table;
        asked.clear();
        // Forgets the time of the last check, or every case after the first would fall within the
        // same day and ask nothing.
        Preferences::DeleteAll();
        // The stored file says "Shut" where the shipped text is "Close", so the check below shows
        // that this file survived.
        Files::WriteWhole(Localization::CacheFile("en"), good);
        Start();
        Run(11);
        EXPECT_EQ(asked.size(), c.Questions) << c.What;
        EXPECT_TRUE(Files::Exists(Localization::CacheFile("en"))) << c.What;
        Localization::SetLanguage("en", true);
        EXPECT_EQ(Localization::Get(CloseWord), "Shut") << c.What;
        stage.Roots().back()->Destroy();
        stage.Step();
    }
}
