#include "support/Playing.h"

#include "events/cupids/CupidItem.h"
#include "rules/settings/GlobalSettings.h"

using namespace Engine;
using namespace ThornwakeIsland;

class Cupids : public Playing
{
protected:
    // One is in the sky, a little later where it can be tapped.
    bool WaitForOne(double seconds)
    {
        bool came = stage.RunUntil([&] { return stage.Sees("CupidItem"); }, seconds);
        stage.Run(1.5);
        return came;
    }
    ~Cupids() override { GlobalSettings::Load(); }
};

TEST_F(Cupids, PayWhoeverIsQuickEnough)
{
    GlobalSettings::ParseRemote({{"cupid", R"({"delay":40,"minReward":2,"maxReward":3})"}});
    ASSERT_EQ(Start(), "");
    AnswerStories();
    EXPECT_FALSE(WaitForOne(25));
    ASSERT_TRUE(WaitForOne(15));
    const int gems = Stock("resource_gem");
    auto& cupid = *stage.Find("CupidItem")->Get<CupidItem>();
    for (int i = 0; i < 2; ++i) cupid.OnClick();
    EXPECT_EQ(Stock("resource_gem"), gems + 2) << "it pays once, and never the upper bound";
    stage.Run(3);
    EXPECT_FALSE(stage.Sees("CupidItem"));

    GlobalSettings::ParseRemote({{"cupid", R"({"delay":-1})"}});
    ASSERT_TRUE(WaitForOne(40));
    stage.Run(60);
    EXPECT_FALSE(stage.Sees("CupidItem")) << "a sky full of them";
}
