#include "rules/events/LiveEvents.h"

#include "content/records/places/Explore.h"
#include "content/records/recipes/Want.h"
#include "content/store/Collection.h"
#include "engine/core/Random.h"
#include "rules/helpers/LockExtension.h"
#include "rules/language/Check.h"
#include "rules/settings/GlobalSettings.h"
#include "rules/shop/ShopManager.h"
#include "rules/wants/Wants.h"
#include "rules/work/Hourglass.h"
#include "support/Island.h"

namespace ThornwakeIsland
{

using Data::Collection;
using Data::LiveEventState;
using Logic::XmasRewards;
namespace LiveEvents = Logic::LiveEvents;
namespace Hourglass = Data::Hourglass;

class Seasons : public Island
{
protected:
    ~Seasons() override { Collection::Flavor.clear(); }

    static void SetClock(const char* time, bool isRight = true)
    {
        Hourglass::EnforceServerTime(isRight, *DateTime::Read(time, "yyyy-MM-dd HH:mm:ss"));
    }

    // That it has been found tells a full amount.
    static std::string Found(const char* place)
    {
        return "<explore id='" + std::string(place) +
               "'><discover><amount max='1' current='1'/><duration seconds='1'/></discover></explore>";
    }
};

TEST_F(Seasons, FollowTheCalendarWhileTheClockIsRight)
{
    struct Case
    {
        const char *Now, *Init;
        bool IsFound, IsRight;
        LiveEventState State;
    };
    constexpr const char* Init = "01/06/2026 00:00:00";
    using enum LiveEventState;
    const Case cases[] = {
        {"2026-05-31 23:59:59", Init, true, true, None},    {"2026-06-01 00:00:00", Init, true, true, Waiting},
        {"2026-06-02 00:00:00", Init, true, true, Waiting}, {"2026-06-02 00:00:01", Init, true, true, Active},
        {"2026-06-09 00:00:01", Init, true, true, Ended},   {"2026-06-05 00:00:00", Init, false, true, None},
        {"2026-06-05 00:00:00", Init, true, false, None},   {"2026-06-05 00:00:00", "in June", true, true, Active},
        {"2026-05-01 00:00:00", "", true, true, Waiting},
    };
    for (const Case& c : cases)
    {
        Start(Compile(c.IsFound ? Found("explore_swamp") : "<resource id='resource_gem'/>"));
        SetClock(c.Now, c.IsRight);
        LiveEvents::Christmas.Load({"christmas", c.Init, "02/06/2026 00:00:00", "09/06/2026 00:00:00", "2026"});
        LiveEvents::Christmas.Refresh();
        EXPECT_EQ(LiveEvents::Christmas.GetState(), c.State) << c.Now << ", from " << c.Init;
        EXPECT_EQ(LiveEvents::Christmas.Record()->State, c.State) << c.Now;
    }
}

TEST_F(Seasons, LeaveTheIslandToTheFirstOfTwo)
{
    Start(Compile(Found("explore_meadow") + Found("explore_clearing") + "<person id='person_elf_10'/>"));
    struct Case
    {
        const char *Now, *Look;
    };
    LiveEvents::Halloween.Load({"halloween", "01/06/2026 00:00:00", "02/06/2026 00:00:00", "10/06/2026 00:00:00", "1"});
    LiveEvents::Xmas.Load({"xmas", "01/06/2026 00:00:00", "05/06/2026 00:00:00", "20/06/2026 00:00:00", "1"});
    for (const Case& c : {Case{"2026-06-01 12:00:00", ""},
                          {"2026-06-03 00:00:00", "halloween"},
                          {"2026-06-06 00:00:00", "halloween"},
                          {"2026-06-11 00:00:00", "chr"},
                          {"2026-06-21 00:00:00", ""}})
    {
        SetClock(c.Now);
        for (int minutes = 0; minutes < 2; ++minutes)
            for (Logic::LiveEventTrigger* season : LiveEvents::All()) season->Refresh();
        EXPECT_EQ(Collection::Flavor, c.Look) << c.Now;
    }
}

TEST_F(Seasons, AreSpokenOfOnlyWhenTheirOpeningHasBeenRead)
{
    constexpr const char* Opening = "story_xmas_intro";
    Start(Compile("<story id='" + std::string(Opening) + "'><choice/></story><explore id='explore_palms'/><person id='person_elf_10'/>" +
                  Found("explore_clearing")));
    auto isOn = [] { return Logic::Check::Parse("<check><liveEvent name='xmas' state='active'/></check>", nullptr).CanTrigger; };
    LiveEvents::Xmas.Load({"xmas", "01/06/2026 00:00:00", "05/06/2026 00:00:00", "20/06/2026 00:00:00", "1"});
    SetClock("2026-06-04 00:00:00");
    LiveEvents::Xmas.Refresh();
    SetClock("2026-06-06 00:00:00");
    EXPECT_FALSE(isOn()) << "nobody has looked at the calendar yet";
    LiveEvents::Xmas.Refresh();
    EXPECT_FALSE(isOn()) << "the opening waits for its turn";
    ASSERT_TRUE(Collection::RemoveStory(Opening));
    EXPECT_TRUE(isOn());
}

// Somebody who leaves before they have read how a season begins.
TEST_F(Seasons, AreForgottenWhereNobodyHeardOfThem)
{
    std::string island = "<person id='person_elf_10'/>";
    for (const char* place : {"explore_meadow", "explore_clearing", "explore_cavern", "explore_jungle"}) island += Found(place);
    for (const char* place : {"explore_palms", "explore_graveyard", "explore_timber", "explore_columns"})
        island += "<explore id='" + std::string(place) + "'/>";
    for (const Logic::LiveEventTrigger* season : LiveEvents::All())
        if (season->intro.Story)
            for (const char* story : {season->intro.Story, season->fail.Story})
                island += "<story id='" + std::string(story) + "'><choice/></story>";

    for (Logic::LiveEventTrigger* season : LiveEvents::All())
    {
        if (!season->intro.Story) continue;
        SCOPED_TRACE(season->name);
        Start(Compile(island));
        auto toldOn = [&](const std::string& date, bool isRight = true)
        {
            const std::string year = date.substr(0, 4);
            season->Load({season->name, "01/06/" + year + " 00:00:00", "05/06/" + year + " 00:00:00", "20/06/" + year + " 00:00:00", year});
            SetClock((date + " 00:00:00").c_str(), isRight);
            season->Refresh();
            auto& stories = Collection::GameData()->Stories;
            return std::string(stories.Get(season->intro.Story) ? "begins " : "") + (stories.Get(season->fail.Story) ? "ended" : "");
        };
        const bool isWinter = season == &LiveEvents::Winter; // whose places stay open
        EXPECT_EQ(toldOn("2026-06-06"), "begins ");
        EXPECT_EQ(toldOn("2026-06-07", false), "begins ") << "the time is lost";
        EXPECT_EQ(toldOn("2026-06-08"), "begins ") << "and found again";
        EXPECT_EQ(toldOn("2027-06-08"), "begins ") << "a year ahead";
        EXPECT_EQ(toldOn("2026-06-08"), "begins ") << "and right again";
        EXPECT_TRUE(Logic::LockExtension::IsLocked(Collection::GetObject("explore_graveyard"))) << "its story opens it";
        EXPECT_EQ(toldOn("2026-12-06"), isWinter ? "begins " : "");
        EXPECT_EQ(toldOn("2026-06-09"), "begins ") << "the date was wrong";
        Collection::RemoveStory(season->intro.Story); // it is read
        EXPECT_EQ(toldOn("2026-12-06"), isWinter ? "" : "ended");
        Collection::RemoveStory(season->fail.Story);
        EXPECT_EQ(toldOn("2027-06-06"), isWinter ? "" : "begins ");
    }
}

TEST_F(Seasons, LetHalloweenGoOnWhereItEnded)
{
    struct Case
    {
        const char *Held, *Open, *Chapter; // what is in store, where it goes on, and what can be told there
        bool IsIntroTold;
    };
    const Case cases[] = {
        {"", "", "halloween_graveyard", false},
        {"<itemModifier id='part_bat_wing' current='1'/>", "explore_timber", "halloween_timber", true},
        {"<itemModifier id='part_bat_wing' current='1'/><itemModifier id='part_lizard_eye' current='1'/>", "explore_columns",
         "halloween_columns", true},
    };
    std::string island = Found("explore_meadow");
    for (const char* part : {"part_bat_wing", "part_lizard_eye", "part_frog_leg"})
        island += "<part id='" + std::string(part) + "'><amount max='1'/></part>";
    for (const char* place : {"explore_graveyard", "explore_timber", "explore_columns"})
        island += "<explore id='" + std::string(place) + "'><discover><duration seconds='1'/></discover></explore>";
    for (const Case& c : cases)
        island += "<want id='want_" + std::string(c.Chapter) + "' event='" + c.Chapter +
                  "'><trigger><one id='explore_meadow'/></trigger><check/><gain><unlock><one id='explore_meadow'/></unlock></gain></want>";

    for (const Case& c : cases)
    {
        Start(Compile(island));
        SetClock("2026-10-20 00:00:00");
        Play(c.Held);
        LiveEvents::Halloween.Load({"halloween", "18/10/2026 00:00:00", "21/10/2026 00:00:00", "06/11/2026 00:00:00", "halloween-2026"});
        LiveEvents::Halloween.Refresh();
        EXPECT_EQ(LiveEvents::Halloween.Record()->SeenIntroStory, c.IsIntroTold) << c.Held;
        for (const char* place : {"explore_graveyard", "explore_timber", "explore_columns"})
            EXPECT_EQ(!Logic::LockExtension::IsLocked(Collection::GetObject(place)), std::string_view(place) == c.Open) << c.Held << place;
        bool isAhead = false; // stories of what was passed are over
        for (const Case& chapter : cases)
        {
            isAhead |= &chapter == &c;
            const Data::Want* want = Logic::Wants::GetWant("want_" + std::string(chapter.Chapter));
            EXPECT_EQ(want->Amount->Current() > 0, isAhead) << c.Held << chapter.Chapter;
        }
    }
}

TEST_F(Seasons, GoOnWhenAClockThatWasAYearAheadIsRightAgain)
{
    static constexpr const char* Opening = "story_xmas_intro";
    Start(Compile("<story id='" + std::string(Opening) + "'><choice/></story><explore id='explore_palms'/><person id='person_elf_10'/>" +
                  Found("explore_clearing")));
    auto isToldIn = [](const std::string& year)
    {
        SetClock((year + "-06-06 00:00:00").c_str());
        LiveEvents::Xmas.Load({"xmas", "01/06/" + year + " 00:00:00", "05/06/" + year + " 00:00:00", "20/06/" + year + " 00:00:00", year});
        LiveEvents::Xmas.Refresh();
        return Collection::GameData()->Stories.Get(Opening) != nullptr;
    };
    auto read = []
    {
        Collection::RemoveStory(Opening);
        Collection::GetObject<Data::Explore>("explore_palms")->Stories.Clear();
    };
    EXPECT_TRUE(isToldIn("2028"));
    EXPECT_TRUE(isToldIn("2026")) << "nobody has read it yet";
    read();
    for (int times = 0; times < 2; ++times)
    {
        EXPECT_TRUE(isToldIn("2027"));
        EXPECT_FALSE(isToldIn("2026")) << "it was read this year";
        EXPECT_TRUE(Collection::GetObject<Data::Explore>("explore_palms")->Stories.IsEmpty());
    }
    EXPECT_TRUE(isToldIn("2027")) << "next year comes all the same";
}

TEST_F(Seasons, KeepTheGraveyardClosedUntilItsLetterHasBeenRead)
{
    std::string island = Found("explore_meadow") + "<story id='story_halloween_intro'><choice/></story>";
    for (const char* place : {"explore_graveyard", "explore_timber", "explore_columns"})
        island += "<explore id='" + std::string(place) + "'><discover><duration seconds='1'/></discover></explore>";
    Start(Compile(island));
    auto isOpenIn = [](const std::string& year)
    {
        SetClock((year + "-10-25 00:00:00").c_str());
        LiveEvents::Halloween.Load(
            {"halloween", "18/10/" + year + " 00:00:00", "20/10/" + year + " 00:00:00", "06/11/" + year + " 00:00:00", year});
        LiveEvents::Halloween.Refresh();
        return !Logic::LockExtension::IsLocked(Collection::GetObject("explore_graveyard"));
    };
    EXPECT_FALSE(isOpenIn("2026"));
    Collection::RemoveStory("story_halloween_intro"); // read
    Play("<unlock><one id='explore_graveyard'/></unlock>");
    EXPECT_TRUE(isOpenIn("2026"));
    EXPECT_FALSE(isOpenIn("2027")) << "there is a new one";
    EXPECT_TRUE(isOpenIn("2026")) << "the clock was a year ahead";
}

TEST_F(Seasons, BringJennyOnceTheRidgeIsFound)
{
    for (bool isFound : {false, true})
    {
        Start(Compile("<person id='person_jenny'/>" + (isFound ? Found("explore_ridge") : "")));
        SetClock("2026-07-01 00:00:00");
        LiveEvents::Valentines.Load({"valentines", "01/02/2027 00:00:00", "02/02/2027 00:00:00", "09/02/2027 00:00:00", "2027"});
        LiveEvents::Valentines.Refresh();
        EXPECT_NE(Logic::LockExtension::IsLocked(Collection::GetObject("person_jenny")), isFound);
    }
}

TEST_F(Seasons, KeepWhatTheyPayWhenNewRewardsCantBeRead)
{
    for (auto [text, price] :
         {std::pair(R"({"CardPackPrice":90})", 90), {"{broken", 90}, {"", 90}, {R"({"CardPackPrice":80})", 80}, {"{}", 290}})
    {
        GlobalSettings::ParseRemote({{"xmasRewards", text}});
        LiveEvents::Xmas.ReadRewards();
        EXPECT_EQ(LiveEvents::Xmas.rewards.CardPackPrice, price) << text;
    }
    GlobalSettings::Load();
}

TEST_F(Seasons, PayInSocksByTheElvesThatWereHired)
{
    Start(Compile(R"(<resource id='resource_gem'/><part id='part_normal_sock' type='Sock'><amount max='9999'/></part>
        <person id='elf_1'/><person id='elf_2'/>
        <shopItem id='sock_1' type='sock'><cost id='part_normal_sock' value='40'><itemModifier id='part_normal_sock' current='-40'/></cost>
            <gain id='elf_1' value='1'><unlock><one id='elf_1'/></unlock></gain></shopItem>)"));
    ShopManager::Load();
    XmasRewards rewards;
    auto hunt = [&](float draw)
    {
        Engine::Random::Shared().Feed({draw});
        return rewards.GetHunt().front().Amount;
    };
    EXPECT_EQ(XmasRewards::GetNumberOfUpgrades(), 0);
    EXPECT_EQ(hunt(0), 5);
    EXPECT_EQ(rewards.GetCardPackRanges()[1].Max, 600);

    Play("<unlock><one id='elf_1'/></unlock>");
    EXPECT_EQ(XmasRewards::GetNumberOfUpgrades(), 1);
    EXPECT_EQ(hunt(0), 6);
    EXPECT_EQ(hunt(1), 11) << "1.3 is a little less in single precision";
    EXPECT_EQ(XmasRewards::GetSockPercentText(2), "+68%");

    rewards = XmasRewards::Read(R"({"DailyRewards":[],"CardPack":{},"CardPackPrice":90})");
    EXPECT_EQ(rewards.CardPackPrice, 90);
    EXPECT_EQ(rewards.GetDailyReward(-3).Amount, 2);
    EXPECT_EQ(rewards.GetDailyReward(99).Amount, 4);
    EXPECT_EQ(rewards.GetCardPack().size(), 2u) << "what is missing or empty is built in";
    rewards = XmasRewards::Read(R"({"DailyRewards":[7,8,9,7,8,9,7,8,9,7,8,9,7,8,9,7,8,9,7,8,9,7,8,9,7,8,9,7,8,9,7,8,9,7,8,40]})");
    EXPECT_EQ(rewards.GetDailyReward(35).Amount, 40) << "a longer list is used to its end";
    rewards = XmasRewards::Read(R"({"UpgradeFactor":1e30})");
    EXPECT_EQ(rewards.GetCardPackRanges()[1].Max, 2147483647) << "as many as can be";
}

}
