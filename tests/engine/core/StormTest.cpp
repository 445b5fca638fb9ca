// Everything at once, in random order and from inside callbacks: nothing may crash, leak or be told twice. Most of what
// it finds only the sanitizers see.
#include "engine/core/Event.h"
#include "engine/core/Pool.h"
#include "engine/core/Random.h"
#include "engine/core/Stage.h"
#include "engine/core/tweens/Tweens.h"
#include "engine/draw/Image.h"
#include "engine/layout/FitToContent.h"
#include "engine/layout/HorizontalLayout.h"

#include <gtest/gtest.h>

using namespace Engine;

namespace
{
constexpr int Crowd = 150; // beyond it nobody has children

Random dice(1);
// A Ref turns null when its node is destroyed, so entries may go stale without harm, and Somebody
// may answer null.
std::vector<Ref<Node>> known;
Event<> everybody;
// depth counts how many Act calls are nested; wilds counts the living components, including those
// not created yet.
int depth = 0, wilds = 0;

bool OneIn(int sides)
{
    return dice.Range(0, sides) == 0;
}

Node* Somebody()
{
    return known.empty() ? nullptr : known[size_t(dice.Range(0, int(known.size())))].Get();
}

Node* SomebodyShown()
{
    // Looks up to six times in all, so the result may still be hidden or null.
    Node* node = Somebody();
    for (int tries = 0; tries < 5 && !(node && node->IsShown()); ++tries) node = Somebody();
    return node;
}

void DoAnything();

// Checks in every call that it may come now, and sometimes does something wild from within.
class Wild : public Component, public PressHandler, public DragHandler, public ClickHandler
{
public:
    Wild() { ++wilds; }
    ~Wild() override { --wilds; }

    void OnCreate() override
    {
        // exchange sets the flag and hands back the old value, so a second call is noticed here.
        EXPECT_FALSE(std::exchange(created, true));
        everybody.Add(this, &Wild::Act);
        Act();
    }
    void OnEnable() override
    {
        // Enabling must come after OnCreate and must not come twice without a disable between.
        EXPECT_TRUE(created && !std::exchange(on, true));
        Act();
    }
    void OnFrame() override
    {
        EXPECT_TRUE(on);
        Act();
    }
    void OnLateFrame() override
    {
        EXPECT_TRUE(on);
        Act();
    }
    void OnDisable() override
    {
        EXPECT_TRUE(std::exchange(on, false));
        Act();
    }
    void OnDestroy() override
    {
        EXPECT_FALSE(on);
        // Acts before the flag is set: during OnDestroy the component may still be called,
        // afterwards no more.
        Act();
        EXPECT_FALSE(std::exchange(gone, true));
    }
    void OnResize() override { Act(); }
    void OnPointerDown(PointerEvent&) override { Act(); }
    void OnPointerUp(PointerEvent&) override { Act(); }
    void OnPointerLost(PointerEvent&) override { Act(); }
    void OnDrag(PointerEvent&) override { Act(); }
    void OnPointerClick(PointerEvent&) override { Act(); }

    // Every callback ends up here. One call in six does something, which may lead to further
    // callbacks and back into Act; the limit of four levels keeps that from running away.
    void Act()
    {
        EXPECT_FALSE(gone);
        if (depth >= 4 || !OneIn(6)) return;
        ++depth;
        DoAnything();
        --depth;
    }

    Routine Live(int years)
    {
        struct Local
        {
            Wild* Owner;
            // Writes to the component, so the sanitizers report it if the coroutine is freed after
            // its owner.
            ~Local() { ++Owner->lives; } // while the component is still there
        } local{this};
        for (int i = 0; i < years; ++i)
        {
            Act();
            switch (dice.Range(0, 6))
            {
            case 0: co_await NextFrame(); break;
            case 1: co_await Wait(0.05f); break;
            case 2: co_await EndOfFrame(); break;
            case 3: co_await Ended(Tweens::Move(Object, {dice.Range(0.f, 100.f), 0}, 0.1f)); break;
            case 4:
            {
                Node* other = Somebody();
                Wild* friendly = other ? other->Get<Wild>() : nullptr;
                // One year less for each friend, so the chain ends. The friend may be destroyed or
                // be this component itself while it is awaited.
                if (friendly && years > 1)
                    co_await friendly->Live(years - 1);
                else
                    co_await NextFrame();
                break;
            }
            case 5:
                co_await Until(
                    [this]
                    {
                        // A condition that may stop its own routine or destroy its node while it
                        // is being asked.
                        Act();
                        return OneIn(3);
                    });
                break;
            }
        }
        if (OneIn(100)) throw std::runtime_error("a wild idea");
    }

    RoutineHandle Slot;

private:
    bool created = false, on = false, gone = false;
    int lives = 0;
};

void BuildWild(Node& node)
{
    node.SetSize({100, 100});
    node.Add<Image>();
    node.Add<Wild>();
    if (OneIn(4)) node.Add<HorizontalLayout>();
    if (OneIn(6)) node.Add<FitToContent>();
    // This child isn't put into the known list, so it is reached only through its parent and the
    // callbacks.
    if (OneIn(2)) node.AddChild("child").Add<Wild>();
}

void DoAnything()
{
    // Forgets the oldest hundred entries; the nodes themselves stay on the stage.
    if (known.size() > 300) known.erase(known.begin(), known.begin() + 100);
    Node *a = SomebodyShown(), *b = Somebody();
    if (!a || !b) return;
    Wild* wild = a->Get<Wild>();
    Pool& pool = Pool::Named("storm");
    // Gives 0 to 18, the upper bound being left out. Showing has two cases and hiding half of one,
    // so that enough nodes stay visible to do something.
    switch (dice.Range(0, 19))
    {
    case 0:
        if (OneIn(2)) b->SetActive(false);
        break;
    case 1:
    case 2: b->SetActive(true); break;
    case 3:
        if (OneIn(2)) b->Destroy();
        break;
    // b may be a itself or stand above it, so this also tries moves that would close a circle.
    case 4: b->SetParent(a, OneIn(2)); break;
    case 5:
        // Checked before building, and one build may add two components, so the number can go a
        // little beyond the limit.
        if (wilds < Crowd) known.push_back(a->AddChild("built", &BuildWild));
        break;
    case 6:
        if (wilds < Crowd) known.push_back(a->AddChild("plain").Add<Wild>().Object);
        break;
    case 7:
    case 8:
        if (Node* node = wilds < Crowd ? pool.Spawn("Wild", a) : nullptr) known.push_back(node);
        break;
    // Often a node that isn't from the pool or has been returned before, which must change
    // nothing.
    case 9: pool.Return(b); break;
    case 10:
        if (wild && a->IsShown()) wild->Run(wild->Live(9));
        break;
    case 11:
        // A slot that is still busy has its routine replaced, possibly from inside that same
        // routine.
        if (wild && a->IsShown()) wild->Run(wild->Slot, wild->Live(9));
        break;
    case 12:
        if (wild) wild->StopRoutines();
        break;
    case 13: Tweens::Scale(a, {1, 1}, 0.1f).OnEnd(wild, &DoAnything); break;
    case 14: OneIn(2) ? Tweens::Kill(a) : Tweens::Complete(a); break;
    case 15:
        // Each listener may act in turn, so raising it at deeper levels would multiply the calls.
        if (depth < 2) everybody.Raise();
        break;
    case 16:
    {
        Sequence sequence = Tweens::Sequence(a);
        // The callback stands in the middle of a sequence that plays forth and back, so it may
        // kill the very sequence that calls it.
        sequence.Append(Tweens::Move(b, {1, 1}, 0.1f)).Call(wild, &DoAnything).Join(Tweens::Scale(a, {1, 1}, 0.05f));
        sequence.SetLoops(2, LoopKind::Yoyo);
        break;
    }
    case 17: a->SetSiblingIndex(dice.Range(0, 5)); break;
    case 18:
        if (wild) wild->SetEnabled(!wild->Enabled());
        break;
    }
}
}

TEST(Storm, LeavesNothingBroken)
{
    Pool::Named("storm").Register("Wild", &BuildWild);
    for (int seed = 0; seed < 60; ++seed)
    {
        SCOPED_TRACE(seed);
        // Seeded anew in each round, so a failing seed doesn't depend on the draws of the rounds
        // before.
        dice.Seed(uint64_t(seed));
        known.clear();
        {
            Stage stage;
            // Never put into the known list, so no deed can pick it, and the reference stays valid
            // through all frames.
            Node& root = stage.Add("root", [](Node&) {});
            for (int frame = 0; frame < 300; ++frame)
            {
                known.push_back(root.AddChild("first", &BuildWild));
                for (int deed = 0; deed < 5; ++deed) DoAnything();
                stage.pointers.Post(Pointers::Kind(dice.Range(0, 4)), {dice.Range(0.f, 280.f), dice.Range(0.f, 480.f)}, dice.Range(0, 2));
                stage.Step();
            }
        }
        // Anything above zero is a component that outlived its stage, idle ones in the pool
        // included.
        ASSERT_EQ(wilds, 0);
        // Stops at the first failing seed, since later rounds would only bury its messages.
        if (HasFailure()) break;
    }
}
