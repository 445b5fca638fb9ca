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
    EXPECT_EQ(On(Today + 400), StampBook::Most);
    EXPECT_EQ(file.Pay({"a", "gems.sixth"}, 250, Today + 400)->stamps, 50);
    EXPECT_FALSE(file.Pay({"b", "gems.fifth"}, 100, Today + 400));
    EXPECT_EQ(On(Today - 9000), 50) << "a clock that has lost its date …";
    EXPECT_EQ(On(Today + 400), 50) << "… is no reason for years of stamps";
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
        {R"({"stamps": 2000000000, "day": -5})", 300}, {R"({"stamps": -7, "day": 20809})", 1},
        {R"({"stamps": "many", "day": 0})", 0},        {R"({"day": 20800})", 10},
        {R"({"stamps": 1, "day": 99999999})", 1},
    };
    for (auto [text, stamps] : texts)
    {
        Write("/store.json", text);
        EXPECT_EQ(On(Today), stamps) << text;
    }
    Write("/store.json", R"({"stamps": 5, "day": 20810, "orders": [{"id": "a", "sku": "gems.first"}, {"id": "b"}, 7]})");
    EXPECT_EQ(file.Open(Today)->orders.size(), 1u) << "what can be read of it is delivered";
}
