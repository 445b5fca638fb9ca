#include "shop/store/StampBook.h"

#include "engine/device/Files.h"
#include "engine/device/PretendDevice.h"

#include <gtest/gtest.h>

using namespace ThornwakeIsland;
using namespace Engine;

namespace
{

class Stamps : public testing::Test
{
protected:
    int On(int day) { return file.Open(day)->stamps; }
    void Write(const char* name, const std::string& text) { Files::WriteWhole(Files::Data() + name, text); }

    PretendDevice device;
    StampFile file{Files::Data() + "/store.json"};
    static constexpr int Today = 20'810;
};

}

TEST_F(Stamps, ComeOneADayAndKeep)
{
    EXPECT_EQ(On(Today), 5) << "a beginner's";
    EXPECT_EQ(On(Today), 5);
    EXPECT_EQ(On(Today + 5), 10) << "also for days away";
    EXPECT_EQ(On(Today + 2), 10) << "a clock that is set back neither gives nor takes any …";
    EXPECT_EQ(On(Today + 3), 11) << "… nor stops them";
    for (int back : {2, 3, 5, 2, 3}) EXPECT_EQ(On(Today + back), 11) << "and no day counts again";
    EXPECT_EQ(On(Today + 400), StampBook::Most);
    EXPECT_EQ(file.Pay({"a", "gems.sixth"}, 250, Today + 400)->stamps, 50);
    EXPECT_FALSE(file.Pay({"b", "gems.fifth"}, 100, Today + 400));
    EXPECT_EQ(On(Today - 9000), 50) << "a clock that has lost its date …";
    EXPECT_EQ(On(Today + 400), 50) << "… is no reason for years of stamps …";
    EXPECT_EQ(On(Today + 399), 50) << "… later either";
    EXPECT_EQ(file.Open(Today + 401)->orders.size(), 1u);
}

TEST_F(Stamps, AreNeitherLostNorGivenAwayWhenTheFileIsDamaged)
{
    On(Today - 30);
    EXPECT_EQ(On(Today), 35);
    Write("/store.json", "{\"stamps\": 3");
    EXPECT_EQ(On(Today), 35) << "there is a copy";
    Write("/store.json", "");
    Write("/store.json.copy", "[60]");
    EXPECT_EQ(On(Today), 0);
    EXPECT_TRUE(Files::Exists(Files::Data() + "/store.json.damaged"));

    const std::pair<const char*, int> texts[] = {
        {R"({"edition": 2, "stamps": 2000000000, "day": -5})", 300}, {R"({"edition": 2, "stamps": -7, "day": 20809})", 1},
        {R"({"edition": 2, "stamps": "many", "day": 0})", 0},        {R"({"edition": 2, "day": 20800})", 10},
        {R"({"edition": 2, "stamps": 1, "day": 99999999})", 1},
    };
    for (auto [text, stamps] : texts)
    {
        Write("/store.json", text);
        EXPECT_EQ(On(Today), stamps) << text;
    }
    Write("/store.json", R"({"stamps": 5, "day": 20810, "orders": [{"id": "a", "sku": "gems.first"}, {"id": "b"}, 7]})");
    EXPECT_EQ(file.Open(Today)->orders.size(), 1u) << "what can be read of it is delivered";
}

// Everything once took a fifth of the stamps.
TEST_F(Stamps, OfOlderGamesKeepTheirWorth)
{
    const std::string old = R"({"stamps": 7, "day": 20810, "earlier": 0, "orders": [{"id": "a", "sku": "gems.first"}]})";
    Write("/store.json", old);
    Write("/store.json.copy", old);
    EXPECT_EQ(On(Today), 35);
    EXPECT_EQ(On(Today), 35) << "nothing was written yet, and nothing counts twice";
    EXPECT_EQ(file.Pay({"b", "gems.first"}, 5, Today)->stamps, 30);
    EXPECT_EQ(On(Today + 1), 31);

    Write("/store.json.copy", old); // the program ended before there was a new copy
    Write("/store.json", "{");
    EXPECT_EQ(On(Today), 35);
    EXPECT_EQ(file.Open(Today)->orders.size(), 1u);

    Write("/store.json", R"({"stamps": 61, "day": 20810})");
    EXPECT_EQ(On(Today), 300);
}
