#include "content/records/Assignment.h"
#include "content/records/items/Item.h"
#include "content/records/places/Location.h"
#include "content/store/Collection.h"
#include "support/Storytellers.h"

namespace ThornwakeIsland
{

using Data::Collection;

struct Step
{
    const char* Brings; // what comes from elsewhere first
    const char* Orders;
    const char* Until;
    const char* Stocks; // food, wood, rope, stone and gems afterwards
    const char* Opened; // by then
    const char* Whereabouts;
};

static const Step Steps[] = {
    {"", "adam>explore_beach", "full explore_beach", "40 / 0 / 0 / 0 / 60",
     "person_adam person_robert explore_beach explore_ridge forage_driftwood ", "adam robert "},
    {"", "adam>explore_ridge robert>forage_driftwood", "begun forage_driftwood", "30 / 0 / 0 / 0 / 60", "", "adam>explore_ridge robert "},
    {"", "adam>forage_driftwood", "full forage_driftwood", "30 / 50 / 0 / 0 / 60", "forage_cockles build_campfire ", "adam robert "},
    {"", "adam>build_campfire robert>build_campfire", "full build_campfire", "30 / 30 / 0 / 0 / 60",
     "forage_flotsam build_house_1 labor_food_1 ", "adam robert "},
    {"", "adam>explore_ridge robert>forage_cockles|labor_food_1", "healing person_adam", "30 / 30 / 0 / 0 / 65", "",
     "adam>person_adam_rehab robert "},
    {"<itemModifier id='resource_gem' current='-25'/><unlock><one id='person_oliver'/></unlock>",
     "adam>explore_ridge robert>explore_ridge oliver>explore_ridge", "full explore_ridge", "30 / 30 / 0 / 0 / 40",
     "person_oliver explore_palms forage_breadfruit ", "adam robert oliver "},
    {"", "adam>explore_palms maud>explore_palms|labor_food_1 oliver>forage_flotsam robert>forage_flotsam|forage_cockles",
     "full forage_flotsam", "5 / 100 / 0 / 0 / 40", "", "adam>explore_palms robert oliver "},
    {"", "oliver>build_house_1 robert>forage_cockles|forage_breadfruit|labor_food_1", "full build_house_1", "55 / 40 / 0 / 0 / 42",
     "person_maud forage_vines build_woodyard ", "adam>explore_palms robert>forage_breadfruit oliver maud>explore_palms "},
    {"", "adam>explore_palms|labor_food_1 oliver>explore_palms|labor_food_1 robert>forage_vines|forage_breadfruit|labor_food_1",
     "full explore_palms", "44 / 40 / 0 / 0 / 47", "explore_meadow forage_flint forage_chowder ",
     "adam robert>forage_vines oliver>labor_food_1 maud "},
    {"", "maud>explore_meadow|labor_food_1 adam>explore_meadow|labor_food_1 oliver>labor_food_1", "full forage_vines",
     "70 / 40 / 60 / 0 / 47", "", "adam>labor_food_1 robert oliver>labor_food_1 maud>labor_food_1 "},
    {"", "oliver>build_woodyard robert>forage_breadfruit|labor_food_1", "full build_woodyard", "124 / 0 / 40 / 0 / 47",
     "build_house_2 build_billhook labor_wood_1 ", "adam>explore_meadow robert>labor_food_1 oliver maud>explore_meadow "},
};

// The first quarter of an hour on the island.
class QuarterHour : public Storytellers
{
protected:
    QuarterHour() { Answer("story_larder_badger=2"); }

    void Begin(const Step& step)
    {
        Play(step.Brings);
        Order(step.Orders);
    }

    void AfterTick() override
    {
        if (++ticks % 60 == 0 && isRestless) RestartUnnoticed();
    }

    // Everything but stocks, which are kept apart.
    static std::string DescribeGame(std::map<std::string, float>& stocks)
    {
        std::string lines = DescribeWork();
        for (const auto& [id, object] : Collection::GameData()->Objects)
            if (auto* item = As<Data::Item>(object))
                stocks[id.Value()] = item->Amount->Current();
            else
                lines += Describe(id.View()) + "\n";
        return lines;
    }

    void RestartUnnoticed()
    {
        std::map<std::string, float> before, after;
        std::string game = DescribeGame(before);
        Restart(TimeSpan::FromSeconds(5));
        EXPECT_EQ(DescribeGame(after), game);
        for (const auto& [item, stock] : before) EXPECT_LT(std::abs(after[item] - stock), 1) << item;
        ++restarts;
    }

    int ticks = 0, restarts = 0;
    bool isRestless = false;
};

TEST_F(QuarterHour, ExploresForagesBuildsLaboursFallsAndHeals)
{
    for (const Step& step : Steps)
    {
        Begin(step);
        ASSERT_TRUE(PlayUntil(step.Until)) << step.Until << "\n" << DescribeWork();
        EXPECT_EQ(Stocks(), step.Stocks) << step.Until;
        EXPECT_EQ(Opened(), step.Opened) << step.Until;
        EXPECT_EQ(Whereabouts(), step.Whereabouts) << step.Until;
    }
}

TEST_F(QuarterHour, CanEndAtAnyMinute)
{
    isRestless = true;
    for (const Step& step : Steps)
    {
        Begin(step);
        ASSERT_TRUE(PlayUntil(step.Until)) << step.Until << "\n" << DescribeWork();
    }
    EXPECT_GE(restarts, 15);
}

TEST_F(QuarterHour, GoesOnTheSameHoweverOftenItTicks)
{
    for (const Step& step : Steps)
    {
        Begin(step);
        PlayUntil(step.Until);
    }
    Order("oliver>labor_wood_1 robert>forage_flint");
    PlayFor(2 / 60.0);
    std::string game = Save();

    struct End
    {
        std::map<std::string, int> Done; // timed work, by place
        std::map<std::string, float> Stocks;
    };
    auto play = [&](double secondsPerTick)
    {
        End end;
        Reopen(game);
        Engine::Trackable listener;
        Logic::Work::OnAssignmentComplete.Add(&listener,
                                              [&](Data::Assignment* work)
                                              {
                                                  if (work->Type == Data::AssignmentType::Duration) ++end.Done[work->Location->Id.Value()];
                                              });
        PlayFor(30, secondsPerTick);
        DescribeGame(end.Stocks);
        Wait(TimeSpan::FromMinutes(-30));
        return end;
    };
    End bySeconds = play(1), byMinutes = play(60);
    EXPECT_EQ(bySeconds.Done, (std::map<std::string, int>{{"explore_meadow", 1}, {"forage_flint", 1}}));
    EXPECT_EQ(byMinutes.Done, bySeconds.Done);
    EXPECT_GT(bySeconds.Stocks["resource_wood"], 50);
    for (const auto& [item, stock] : bySeconds.Stocks) EXPECT_LT(std::abs(byMinutes.Stocks[item] - stock), 1) << item;
}

}
