/*
 * Follows one pool from its making to its end, with leaves that are nothing but a Poolable. Pools
 * are reached through static calls and belong to the Pooler that is open, so a second garden gets
 * none beside it.
 */
#include "garden/board/pool/Pooler.h"

#include "engine/core/Stage.h"

#include <gtest/gtest.h>

using namespace Engine;
using namespace ThornwakeIsland::Gardens;

static void BuildLeaf(Node& node)
{
    node.Add<Poolable>();
}

TEST(Pooler, KeepsWhatItHasRoomForUntilTheGardenCloses)
{
    Stage stage;
    Node& garden = stage.Add("garden", [](Node& node) { node.Add<Pooler>().PoolDefinitions = {{"leaf", &BuildLeaf, 1, 2}}; });
    EXPECT_FALSE(Pooler::CreatePool({"leaf", &BuildLeaf})) << "the first one of a name counts";
    EXPECT_EQ(Pooler::Spawn<Poolable>("flower", &garden), nullptr);

    Node& bed = garden.AddChild("bed");
    Poolable* leaves[3];
    for (Poolable*& leaf : leaves) leaf = Pooler::Spawn<Poolable>("leaf", &bed);
    leaves[0]->Object->SetPosition({5, 5});
    leaves[0]->Object->SetAngle(90);
    leaves[0]->Object->SetScale({2, 2});
    // A Ref turns false when its object is gone, which a plain pointer couldn't tell.
    Ref<Poolable> third = leaves[2];
    // The second Destroy of a leaf must do nothing, or one leaf would take up both places of the
    // pool.
    for (Poolable* leaf : leaves) leaf->Destroy(), leaf->Destroy();
    stage.Step();
    EXPECT_FALSE(third) << "there was room for two";

    Poolable* again = Pooler::Spawn<Poolable>("leaf", &bed);
    EXPECT_EQ(again, leaves[0]) << "who has waited longest";
    EXPECT_EQ(again->Object->Position(), Vec2());
    EXPECT_EQ(again->Object->Angle(), 0);
    EXPECT_EQ(again->Object->Scale(), (Vec2{1, 1}));

    // Another garden makes no pools before this one has closed.
    Node& next = stage.Add("next", [](Node& node) { node.Add<Pooler>().PoolDefinitions = {{"icicle", &BuildLeaf}}; });
    EXPECT_EQ(Pooler::Spawn<Poolable>("icicle", &next), nullptr);
    Pooler::Destroy();
    EXPECT_EQ(Pooler::instance, nullptr);
    again->Destroy();
    EXPECT_TRUE(again->Object->IsShown()) << "it stays where it is";
}
