#include "engine/draw/clips/Animator.h"
#include "engine/core/Stage.h"
#include "engine/core/tweens/Tweens.h"
#include "engine/draw/Image.h"
#include "engine/draw/Particles.h"
#include "engine/draw/driver/Material.h"

#include <gtest/gtest.h>

using namespace Engine;

TEST(Clip, MovesChildrenAndCallsAtItsTimes)
{
    static int calls;
    calls = 0;
    Clip::Make("hop", 1)
        .Place("bird", {{0, {0, 0}}, {0.5f, {0, 10}}, {1, {0, 4}}})
        .Alpha("bird", {{0.5f, 1}, {1, 0}})
        .Active("shadow", {{0, true}, {0.5f, false}})
        .Call(0, [](Node&) { calls += 1; })
        .Call(1, [](Node&) { calls += 10; });
    Stage stage;
    Node& root = stage.Add("root",
                           [](Node& root)
                           {
                               root.AddChild("bird").Add<Image>();
                               root.AddChild("shadow");
                               root.Add<ClipPlayer>();
                           });
    ClipPlayer& player = *root.Get<ClipPlayer>();
    int ends = 0;
    player.Ended.Add(&player, [&] { ++ends; });
    player.Play("hop");

    stage.Step(0.25);
    EXPECT_FLOAT_EQ(root.Find("bird")->Position().Y, 5);
    EXPECT_TRUE(root.Find("shadow")->IsActive());
    EXPECT_EQ(calls, 1);
    stage.Step(0.25);
    stage.Step(0.25);
    EXPECT_FLOAT_EQ(root.Find("bird")->Position().Y, 7);
    EXPECT_FLOAT_EQ(root.Find("bird")->Get<Image>()->Color.A, 0.5f);
    EXPECT_FALSE(root.Find("shadow")->IsActive());
    EXPECT_EQ(ends, 0);
    stage.Run(1);
    EXPECT_FLOAT_EQ(root.Find("bird")->Position().Y, 4);
    EXPECT_EQ(calls, 11);
    EXPECT_EQ(ends, 1);
    EXPECT_FALSE(player.IsPlaying());
}

TEST(Animator, RulesLeadFromStateToState)
{
    Clip::Make("breathe", 1, true).Scale("", {{0, {1, 1}}});
    Clip::Make("flinch", 0.2f).Angle("", {{0, 10}, {0.2f, 0}});
    Stage stage;
    Node& root = stage.Add("root",
                           [](Node& root)
                           {
                               Animator& animator = root.Add<Animator>();
                               animator.State("idle", "breathe").State("fight").State("hit", "flinch");
                               animator.Rule("idle", "fight").When("Fight");
                               animator.Rule("fight", "idle").Unless("Fight");
                               animator.Rule("", "hit").On("hit");
                               animator.Rule("hit", "idle").AtEnd();
                           });
    Animator& animator = *root.Get<Animator>();
    std::string told;
    animator.OnEnterState.Add(&animator, [&](const std::string& state) { told += "+" + state; });
    animator.OnLeaveState.Add(&animator, [&](const std::string& state) { told += "-" + state; });
    EXPECT_FALSE(animator.IsReady());

    stage.Step();
    EXPECT_EQ(animator.Current(), "idle");
    animator.SetBool("Fight", true);
    stage.Step();
    EXPECT_EQ(animator.Current(), "fight");
    animator.SetTrigger("hit");
    stage.Step();
    EXPECT_EQ(animator.Current(), "hit");
    stage.Run(0.25);
    EXPECT_EQ(told, "+idle-idle+fight-fight+hit-hit+idle-idle+fight") << "the trigger was used up, Fight still holds";

    root.SetActive(false);
    root.SetActive(true);
    EXPECT_FALSE(animator.IsReady());
    stage.Run(0.1);
    EXPECT_EQ(animator.Current(), "idle") << "it begins anew";
}

TEST(Particles, FlyAsLongAsTheyLive)
{
    Stage stage;
    Node& root = stage.Add("root",
                           [](Node& root)
                           {
                               Particles& sparks = root.Add<Particles>();
                               sparks.Burst = 5;
                               sparks.Rate = 0;
                               sparks.Loop = false;
                               sparks.Duration = 0.1f;
                               sparks.Life = 0.5f;
                           });
    Particles& sparks = *root.Get<Particles>();
    EXPECT_FALSE(sparks.IsAlive());
    sparks.Play();
    stage.Run(0.3);
    EXPECT_FALSE(sparks.Emitting);
    EXPECT_TRUE(sparks.IsAlive());
    stage.Run(0.3);
    EXPECT_FALSE(sparks.IsAlive());
    sparks.Play();
    sparks.Clear();
    EXPECT_FALSE(sparks.IsAlive());
}

TEST(Material, EachMovesItsOwnValues)
{
    Stage stage;
    auto first = Material::Make("burn"), second = Material::Make("burn");
    Tweens::Value(first.get(), "_Progress", 1, 0.5f);
    second->SetFloat("_Progress", 0.25f);
    for (int i = 0; i < 20; ++i) first->SetFloat("_Other" + std::to_string(i), 1); // the tween still finds its value
    stage.Run(0.6);
    EXPECT_EQ(first->Float("_Progress"), 1);
    EXPECT_EQ(second->Float("_Progress"), 0.25f);
}
