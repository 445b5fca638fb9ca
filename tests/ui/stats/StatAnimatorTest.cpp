#include "ui/stats/StatAnimator.h"
#include "engine/core/Stage.h"

#include <gtest/gtest.h>

using namespace Engine;
using namespace ThornwakeIsland;

class CounterThatRuns : public testing::Test
{
protected:
    CounterThatRuns()
    {
        stage.Add("bar", [this](Node& node) { animator = &node.Add<StatAnimator>(); });
        animator->onUpdate = [this] { ++updates; };
    }

    Stage stage;
    StatAnimator* animator = nullptr;
    int updates = 0;
};

TEST_F(CounterThatRuns, ShowsItsFirstValueAtOnceAndRunsToTheNext)
{
    animator->SetChange({5, 10, 0});
    EXPECT_EQ(animator->Current(), 5);
    EXPECT_EQ(animator->Progress(), 0.5f);

    animator->SetChange({7.8f, 10, 0});
    stage.Run(0.25);
    EXPECT_GT(animator->Current(), 5);
    EXPECT_LT(animator->Current(), 7);
    animator->SetChange({10, 10, 0}); // from where it is
    stage.Run(0.6);
    EXPECT_EQ(animator->Current(), 10);
    EXPECT_EQ(animator->Progress(), 1) << "exactly: a full bar says so";

    updates = 0;
    animator->SetChange({10.4f, 10, 0});
    stage.Run(1);
    EXPECT_EQ(updates, 0) << "nothing to see has changed";
}

TEST_F(CounterThatRuns, WaitsForWhatStillFlies)
{
    animator->SetChange({5, 10, 0});
    animator->SetDelay(1);
    animator->SetChange({5.5f, 10, 0}); // doesn't use the wait up
    animator->SetChange({8, 10, 0});
    stage.Run(0.5);
    animator->SetChange({9, 10, 0});
    stage.Run(0.4);
    EXPECT_EQ(animator->Current(), 5);
    stage.Run(0.8);
    EXPECT_EQ(animator->Current(), 9);

    animator->SetDelay(1); // the store was full: nothing came of it
    stage.Run(1.1);
    animator->SetChange({7, 10, 0});
    stage.Run(0.6);
    EXPECT_EQ(animator->Current(), 7) << "a wait that is over holds nothing back";

    animator->SetChange({2, 10, 0});
    stage.Run(0.1);
    animator->SetDelay(1);
    float held = animator->Current();
    stage.Run(0.9);
    EXPECT_EQ(animator->Current(), held);
}

TEST_F(CounterThatRuns, BeginsAtNothingWhenItIsUsedAgain)
{
    animator->SetChange({5, 10, 0});
    animator->Clear();
    animator->SetChange({4, 8, 0});
    stage.Run(0.2);
    EXPECT_GT(animator->Current(), 0);
    EXPECT_LT(animator->Current(), 4);
    EXPECT_NEAR(animator->Progress(), 0.5, 1e-5);
}
