#include "engine/core/Stage.h"
#include "scenes/Register.h"
#include "scenes/gallery/Gallery.h"
#include "ui/dialogs/DialogView.h"

#include <gtest/gtest.h>

using namespace ThornwakeIsland;
using namespace Engine;

// Players compare socks and prices there, and a finger slips.
TEST(SeasonWindows, SwellAndStayWhenSomebodyTapsBesideThem)
{
    RegisterScenes();
    Stage stage;
    stage.Load("gallery");
    for (const auto& [page, name] : {std::pair("XmasRewardView", "christmas"), {"WinterRewardView", "winter"}})
    {
        stage.Find("gallery")->Get<Gallery>()->Turn(page);
        stage.Run(0.1);
        const Node& window = *stage.Find(name);
        EXPECT_LT(window.Scale().X, 0.9f) << name;
        stage.Run(1);
        EXPECT_EQ(window.Scale().X, 1) << name;
        stage.Press({0, -290}), stage.Release();
        stage.Run(1);
        EXPECT_TRUE(stage.Sees(name));
        stage.Tap(*stage.Find(std::string(name) + "/close"));
        stage.Run(1);
        EXPECT_FALSE(stage.Sees(name));
    }
}

// The weald's presents are found there. This window only lists them.
TEST(SeasonWindows, PromiseNothingThatTheyDontGive)
{
    RegisterScenes();
    Stage stage;
    stage.Load("gallery");
    stage.Find("gallery")->Get<Gallery>()->Turn("WinterRewardView");
    stage.Run(1);
    for (int page = 0; page < 2; ++page, stage.Run(1)) stage.Tap(*stage.Find("winter/body/foot/next"));
    EXPECT_EQ(stage.TextOf("winter/body/foot/ok"), "OK");
}
