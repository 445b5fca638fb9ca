/*
 * Checks the stage as a whole: restarting, the length of a step and the search for nodes. A
 * restart has to bring clock, shared random numbers and preferences back to where a new program
 * would begin, with only saved values left.
 */
#include "engine/core/Stage.h"
#include "engine/core/Random.h"
#include "engine/device/Preferences.h"

#include <gtest/gtest.h>

using namespace Engine;

TEST(Stage, RestartsAsIfTheProgramHadBeenKilled)
{
    struct Saver : Component
    {
        void OnDestroy() override
        {
            Preferences::Set("gold", 3);
            Preferences::Save(); // too late
        }
    };
    Stage stage;
    Ref<Node> root = stage.Add("root", [](Node& node) { node.Add<Saver>(); });
    Preferences::Set("gold", 1);
    Preferences::Save();
    // Not saved, so the restart must fall back to 1.
    Preferences::Set("gold", 2);
    stage.Run(1);
    // The first draw since the stage was made; after the restart the same number has to come
    // again.
    int draw = Random::Shared().Range(0, 1000);

    stage.Restart();
    EXPECT_FALSE(root);
    EXPECT_EQ(Time::Now(), 0);
    EXPECT_EQ(Preferences::GetInt("gold"), 1);
    EXPECT_EQ(Random::Shared().Range(0, 1000), draw);
    EXPECT_TRUE(Preferences::Save());
}

TEST(Stage, SlowsDownInsteadOfSkippingAHitch)
{
    Stage stage;
    stage.Step(3);
    // One step moves game time by at most 0.25 seconds, while real time counts all 3.
    EXPECT_EQ(Time::Now(), 0.25);
    EXPECT_EQ(Time::RealNow(), 3);
}

TEST(Stage, FindsNodesByNameOrPathAndRatherThoseShown)
{
    Stage stage;
    stage.Add("root",
              [](Node& root)
              {
                  Node& old = root.AddChild("panel");
                  old.AddChild("title");
                  old.SetActive(false);
                  root.AddChild("box").AddChild("panel").AddChild("title");
              });
    // The hidden panel comes first in the tree, but the shown one wins. The full path below still
    // reaches the hidden one.
    EXPECT_EQ(stage.Find("panel")->Parent()->Name, "box");
    EXPECT_EQ(stage.Find("panel/title")->Parent()->Parent()->Name, "box");
    EXPECT_EQ(stage.Find("root/panel/title")->IsShown(), false);
    EXPECT_EQ(stage.Find("panel/caption"), nullptr);
}
