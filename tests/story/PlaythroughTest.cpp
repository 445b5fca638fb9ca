#include "rules/shop/ShopManager.h"
#include "story/EveryAnswer.h"

#include <fstream>
#include <sstream>

namespace ThornwakeIsland
{

// What a step of the first half hour leaves: food, wood, rope, stone and gems, and what has opened.
struct After
{
    const char* Stocks; // none: chance decides, and each new want draws a number, wherever it waits
    const char* Opened;
};

static const After Milestones[] = {
    {"40 / 0 / 0 / 0 / 60", "person_adam person_robert explore_beach explore_ridge forage_driftwood "},
    {"30 / 0 / 0 / 0 / 60", ""},
    {"30 / 50 / 0 / 0 / 60", "forage_cockles build_campfire "},
    {"30 / 30 / 0 / 0 / 60", "forage_flotsam build_house_1 labor_food_1 "},
    {"30 / 30 / 0 / 0 / 65", ""},
    {"30 / 30 / 0 / 0 / 40", "person_oliver explore_palms forage_breadfruit "},
    {"5 / 100 / 0 / 0 / 40", ""},
    {"55 / 40 / 0 / 0 / 42", "person_maud forage_vines build_woodyard "},
    {"44 / 40 / 0 / 0 / 47", "explore_meadow forage_flint forage_chowder "},
    {"70 / 40 / 60 / 0 / 47", ""},
    {"124 / 0 / 40 / 0 / 47", "build_house_2 build_billhook labor_wood_1 "},
    {"130 / 3 / 40 / 0 / 47", "person_weak_adam forage_adams_medicine "},
    {"130 / 9 / 40 / 0 / 47", "person_adam "},
    {"130 / 0 / 30 / 0 / 47", "forage_billhook "},
    {"105 / 3 / 30 / 0 / 52", "person_ines explore_bramble explore_plains explore_clearing "},
    {"105 / 15 / 30 / 60 / 52", ""},
    {nullptr, ""},
};

struct Row
{
    std::string Buy, Orders, Answers, Until;
};

static std::vector<Row> ReadRows()
{
    std::ifstream file("tests/story/playthrough.tsv");
    std::vector<Row> rows;
    std::string line;
    for (std::getline(file, line); std::getline(file, line);)
    {
        std::istringstream cells(line);
        Row& row = rows.emplace_back();
        for (std::string* cell : {&row.Buy, &row.Orders, &row.Answers, &row.Until}) std::getline(cells, *cell, '\t');
    }
    return rows;
}

class Playthrough : public EveryAnswer
{
protected:
    Playthrough()
    {
        for (const Row& row : rows) Answer(row.Answers);
    }

    void Begin(const Row& row)
    {
        if (!row.Buy.empty()) EXPECT_TRUE(ShopManager::TryToPay(ShopManager::Get(ShopManager::Get(row.Buy)))) << row.Buy;
        Order(row.Orders);
    }

    const std::vector<Row> rows = ReadRows();
};

TEST_F(Playthrough, BringsWhatItShould)
{
    ASSERT_EQ(rows.size(), std::size(Milestones));
    for (size_t i = 0; i < rows.size(); ++i)
    {
        Begin(rows[i]);
        ASSERT_TRUE(PlayUntil(rows[i].Until)) << rows[i].Until << "\n" << DescribeWork();
        if (Milestones[i].Stocks) EXPECT_EQ(Stocks(), Milestones[i].Stocks) << rows[i].Until;
        EXPECT_EQ(Opened(), Milestones[i].Opened) << rows[i].Until;
    }
}

// Who can't do what they should, because an answer has cost the food for it, gathers some.
static std::string WithFallback(std::string orders)
{
    for (size_t end = orders.size(); end != orders.npos; end = end ? orders.rfind(' ', end - 1) : orders.npos)
        orders.insert(end, "|labor_food_1");
    return orders;
}

TEST_F(Playthrough, GoesOnWhateverIsAnswered)
{
    auto play = [&]
    {
        Reopen({});                                                 // a new game
        Order("weak_adam>forage_adams_medicine ines>labor_food_1"); // who may come sooner
        for (const Row& row : rows)
        {
            Begin(row);
            Order(WithFallback(row.Orders));
            bool isThere = false; // a lost fight costs hours in bed
            for (int hours = 0; hours < 6 && !isThere; ++hours) isThere = PlayUntil(row.Until);
            EXPECT_TRUE(isThere) << testing::PrintToString(other) << ", " << row.Until << "\n" << Whereabouts();
        }
    };
    EXPECT_EQ(PlayAll(play), 12);
}

}
