/*
 * Checks that a pool hands out returned objects again in the state of their template, and what
 * survives a return. The pool is found by name and outlives the tests, while the stage and its
 * list are new for each, so objects left in the pool must go with their stage. Spawn puts an
 * object below a parent, Return takes it out of the parent's children and keeps it for the next
 * Spawn.
 */
#include "engine/core/Pool.h"
#include "engine/core/Event.h"
#include "engine/core/Stage.h"
#include "engine/core/tweens/Tweens.h"

#include <gtest/gtest.h>

using namespace Engine;

namespace
{
struct Row : Component
{
    int Created = 0;
    Vec2 SizeAbove;
    void OnResize() override {}
    void OnCreate() override
    {
        ++Created;
        // Needs a parent already, so creation has to wait until the object has been placed.
        SizeAbove = Object->Parent()->Size();
    }
};

class PoolTest : public testing::Test
{
protected:
    static void SetUpTestSuite()
    {
        // Once for the suite is enough, since the named pool keeps its templates.
        Pool::Named("test").Register("Row",
                                     [](Node& row)
                                     {
                                         row.SetSize({10, 10});
                                         row.Add<Row>();
                                     });
    }
    Pool& pool = Pool::Named("test");
    Stage stage;
    // Has to stand after the stage, because members are initialized in the order of their
    // declaration.
    Node& list = stage.Add("list", [](Node& node) { node.SetSize({50, 50}); });
};
}

TEST_F(PoolTest, UsesObjectsAgainWithTheTemplatesOwnPlace)
{
    Row* row = pool.Spawn<Row>("Row", &list);
    row->Object->SetScale({2, 2});
    row->Object->SetPosition({9, 9});
    pool.Return(row->Object);
    pool.Return(row->Object); // twice is once
    EXPECT_FALSE(pool.IsSpawned(row->Object));
    EXPECT_TRUE(list.Children().empty());

    EXPECT_EQ(pool.Spawn<Row>("Row", &list), row);
    // The only idle object went out in the line above, so this one is new.
    EXPECT_NE(pool.Spawn<Row>("Row", &list), row);
    // Using an object again doesn't create it again: OnCreate ran for the first Spawn alone.
    EXPECT_EQ(row->Created, 1);
    EXPECT_TRUE(row->Object->IsShown());
    EXPECT_EQ(row->Object->Scale(), Vec2(1, 1));
    EXPECT_EQ(row->Object->Position(), Vec2(0, 0));

    // Return removes the child from the list being walked, and the loop must still reach both
    // rows.
    for (Node* child : list.Children()) pool.Return(child);
    EXPECT_TRUE(list.Children().empty());
}

TEST_F(PoolTest, KeepsTweensAndListenersOfWhatIsReturned)
{
    Row* row = pool.Spawn<Row>("Row", &list);
    int heard = 0;
    Event<> changed;
    changed.Add(row, [&] { ++heard; });
    RoutineHandle wait = row->Run([]() -> Routine { co_await Wait(1); }());
    Tween tween = Tweens::Scale(row->Object, {2, 2}, 1);
    pool.Return(row->Object);
    stage.Step();
    changed.Raise();
    EXPECT_EQ(heard, 1);
    EXPECT_TRUE(tween.IsRunning());
    // The wait would last a second, so after one step only the return can have ended it.
    EXPECT_FALSE(wait.IsRunning());
}

TEST_F(PoolTest, CreatesPreparedObjectsUnderTheirFirstParent)
{
    pool.Prepare("Row", 2); // the second one is never used, and goes with the stage
    Row* row = pool.Spawn<Row>("Row", &list);
    // Had OnCreate run during Prepare, there would have been no list to measure.
    EXPECT_EQ(row->SizeAbove, Vec2(50, 50));
}

TEST_F(PoolTest, AnswersNullForWhatItCantMake)
{
    EXPECT_EQ(pool.Spawn("Colum", &list), nullptr);
    EXPECT_EQ(pool.Spawn("Row", nullptr), nullptr);
    pool.Return(nullptr);
    pool.Return(&list); // not from here
    EXPECT_TRUE(list.IsShown());
}

TEST_F(PoolTest, NeverPutsAnObjectBelowItself)
{
    Node* outer = pool.Spawn("Row", &list);
    Node* inner = &outer->AddChild("inner");
    pool.Return(outer);
    // The idle outer is an ancestor of inner, so using it here would close a circle in the tree.
    Node* second = pool.Spawn("Row", inner);
    EXPECT_NE(second, outer);
    EXPECT_EQ(second->Parent(), inner);
}

TEST_F(PoolTest, ForgetsObjectsThatWereDestroyed)
{
    Node* row = pool.Spawn("Row", &list);
    pool.Return(row);
    Ref<Node> ref = row;
    row->Destroy();
    stage.Step();
    EXPECT_FALSE(ref);
    // The pool must drop the destroyed row and make a new one, which is created once.
    EXPECT_EQ(pool.Spawn<Row>("Row", &list)->Created, 1);
}
