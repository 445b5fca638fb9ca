/*
 * Checks how registered scenes are loaded, held back, kept and unloaded by name. Load gives a
 * handle at once, while the nodes appear in a later step of the stage; an unload too is looked at
 * only after a step.
 */
#include "engine/core/Stage.h"

#include <gtest/gtest.h>

using namespace Engine;

namespace
{
struct Greeter : Component
{
    Component* Friend = nullptr;
    bool Met = false;
    // The builder sets Friend after adding the component, so this holds only if OnCreate waits
    // until the whole scene is built.
    void OnCreate() override { Met = Friend && Friend->Object->Name == "second"; }
};

class ScenesTest : public testing::Test
{
protected:
    static void SetUpTestSuite()
    {
        Scenes::Register("Beach",
                         [](Scene& scene)
                         {
                             Greeter& greeter = scene.Add("first").Add<Greeter>();
                             greeter.Friend = &scene.Add("second").Add<Greeter>();
                         });
    }
    Stage stage;
};
}

TEST_F(ScenesTest, LiveFromTheNextFrameOnOnceTheyMay)
{
    SceneLoad load = Scenes::Load("Beach");
    load.SetMayActivate(false);
    stage.Run(0.1);
    // A load that may not activate stops at 0.9; the rest comes with the step after it is allowed.
    EXPECT_FLOAT_EQ(load.Progress(), 0.9f);
    EXPECT_FALSE(Scenes::IsLoaded("Beach"));
    load.SetMayActivate(true);
    EXPECT_FALSE(load.IsDone());
    stage.Step();
    EXPECT_TRUE(load.IsDone());
    EXPECT_EQ(load.Progress(), 1);

    std::vector<Node*> roots = Scenes::Roots("Beach");
    ASSERT_EQ(roots.size(), 2u);
    EXPECT_TRUE(roots[0]->Get<Greeter>()->Met);
    EXPECT_EQ(roots[0]->Size(), Vec2(280, 480));
}

TEST_F(ScenesTest, OfOneNameGoInTurnButLeaveWhatIsKept)
{
    stage.Load("Beach");
    stage.Load("Beach");
    std::vector<Node*> roots = Scenes::Roots("Beach");
    ASSERT_EQ(roots.size(), 4u);
    // Roots 0 and 1 are from the first load, 2 and 3 from the second. The later one is unloaded
    // first.
    Ref<Node> old = roots[0], kept = roots[2], gone = roots[3];
    Scenes::Keep(*kept);
    Scenes::Unload("Beach");
    stage.Step();
    EXPECT_TRUE(old && kept && !gone);
    EXPECT_TRUE(Scenes::IsLoaded("Beach"));
    Scenes::Unload("Beach");
    stage.Step();
    EXPECT_TRUE(!old && kept);
    EXPECT_FALSE(Scenes::IsLoaded("Beach"));
    Scenes::Unload("Beach"); // logged
    // An unknown name gives a load that is done already, so nobody waits for it for ever.
    EXPECT_TRUE(Scenes::Load("Bech").IsDone());
}
