#include "rules/shop/OfferSchedule.h"
#include "rules/settings/GlobalSettings.h"
#include "rules/work/Hourglass.h"
#include "support/Island.h"

#include <array>
#include <fmt/format.h>

namespace ThornwakeIsland
{

using Engine::TimeSpan;

namespace
{

// Three packs. Each is cheaper for half a day, and the next one half a day later.
class OfferScheduleTest : public Island
{
protected:
    OfferScheduleTest()
    {
        GlobalSettings::Load();
        Start(Compile(""));
        for (size_t i = 0; i < 3; ++i)
        {
            packs[i].name = std::string(1, char('a' + i));
            schedule.Packs.push_back(&packs[i]);
        }
    }
    ~OfferScheduleTest() override { GlobalSettings::Load(); }

    // What is offered, and for how many hours: "a 12".
    std::string Look()
    {
        schedule.TryToResetTimers(false);
        const ValuePackSettings* now = schedule.Current();
        return now ? fmt::format("{} {}", now->name, (now->end - Data::Hourglass::ProjectedNow()).TotalHours()) : "nothing";
    }

    void Buy(char name)
    {
        ValuePackSettings& pack = packs[size_t(name - 'a')];
        pack.isBought = true;
        pack.WriteSettings();
        schedule.TryToResetTimers(true);
    }

    // The program ends and starts again: only what the game has kept is left.
    void Restart()
    {
        for (ValuePackSettings& pack : packs)
        {
            std::string name = pack.name;
            pack = {};
            pack.name = name;
        }
    }

    std::array<ValuePackSettings, 3> packs;
    OfferSchedule schedule;
};

}

TEST_F(OfferScheduleTest, OffersOneAfterTheOther)
{
    struct Case
    {
        double Hour;
        const char* Offer;
        std::function<void()> Then = [] {};
    };
    double hour = 0;
    auto setDuration = [](int hours) { GlobalSettings::SetValue(GlobalSettings::VALUE_PACK_DISCOUNT_DURATION, hours * 3600); };
    for (const Case& c :
         {
             Case{0, "a 12"},
             Case{11.5, "a 0.5"},
             Case{12, "a 0"},
             Case{12.5, "nothing", [&] { Restart(); }},
             Case{24, "b 12", [&] { setDuration(6); }}, // what has begun keeps its beginning
             Case{25, "b 5", [&] { setDuration(12); }},
             Case{26, "b 10", [&] { Buy('b'); }}, // begins anew with those that are left
             Case{26, "a 12"},
             Case{50, "c 12"},
             Case{62.5, "nothing"},
             Case{86, "nothing"}, // two days for two packs, and half a day until they come again
             Case{86.5, "a 12", [&] { Buy('a'); }},
             Case{87, "c 11.5", [&] { Buy('c'); }},
             Case{88, "nothing"},
             Case{10000, "nothing"},
         })
    {
        Wait(TimeSpan::FromHours(c.Hour - hour));
        hour = c.Hour;
        EXPECT_EQ(Look(), c.Offer) << "after " << c.Hour << " hours";
        c.Then();
    }
}

TEST_F(OfferScheduleTest, SurvivesAClockThatWasWrong)
{
    EXPECT_EQ(Look(), "a 12");
    Wait(TimeSpan::FromDays(-3000));
    EXPECT_EQ(Look(), "a 12") << "nobody waits eight years for an offer";
    Wait(TimeSpan::FromDays(3000));
    EXPECT_EQ(Look(), "a 12");
}

TEST_F(OfferScheduleTest, BelongsToTheGame)
{
    std::string first = Save();
    EXPECT_EQ(Look(), "a 12");
    Buy('a');
    EXPECT_EQ(Look(), "b 12");
    Start(Compile(""), first);
    EXPECT_EQ(Look(), "a 12") << "another game, in which nothing was bought";
}

}
