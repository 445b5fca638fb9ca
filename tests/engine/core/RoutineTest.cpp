/*
 * Checks when routines start, wait, resume and end. Run carries a routine to its first wait at
 * once, and each Step of the stage then resumes those whose wait is over. The actors note what
 * they do in a list, which the tests take out between steps, so the expectations show in which
 * frame something happened. Other tests end routines from outside, by stopping them, hiding nodes
 * or deleting the object they belong to, and look for what must no longer run.
 */
#include "engine/core/Stage.h"
#include "engine/core/tweens/Tweens.h"

#include <gmock/gmock.h>

using namespace Engine;
using testing::ElementsAre;
using testing::IsEmpty;

namespace
{
class Actor : public Component
{
public:
    // Empties the list as well, so each expectation sees just what was added since the last one.
    std::vector<std::string> Did() { return std::exchange(did, {}); }
    void Say(std::string what) { did.push_back(std::move(what)); }

    // Says the first number before any wait and "counted" one frame after the last: Count(2) says
    // "1" at once, "2" in the first step and "counted" in the second.
    Routine Count(int to)
    {
        for (int i = 1; i <= to; ++i)
        {
            Say(std::to_string(i));
            co_await NextFrame();
        }
        Say("counted");
    }
    Routine Fail()
    {
        co_await NextFrame();
        throw std::runtime_error("no picture");
    }
    Routine Nothing() { co_return; }

private:
    std::vector<std::string> did;
};

// A stage with two of them.
struct Play
{
    Stage Stage;
    Actor* Ada = nullptr;
    Actor* Bo = nullptr;
    // Has to stand after Ada and Bo: its initializer fills them, and their own nullptr would wipe
    // that out if it came later.
    Node& Root = Stage.Add("root",
                           [this](Node& root)
                           {
                               Ada = &root.AddChild("Ada").Add<Actor>();
                               Bo = &root.AddChild("Bo").Add<Actor>();
                           });
};
}

TEST(Routine, RunsToItsFirstWaitAtOnceAndItsChildrenWithoutAFrameBetween)
{
    Play play;
    // The actor is passed as a parameter because the coroutine keeps a copy of it; a capture would
    // live in the lambda, which is gone after this statement.
    play.Ada->Run(
        [](Actor* ada) -> Routine
        {
            co_await ada->Count(1);
            ada->Say("failing");
            co_await ada->Fail(); // logged; the parent goes on
            // These end without waiting, so all of them fit into one frame, and the stack must not
            // grow with each.
            for (int i = 0; i < 100'000; ++i) co_await ada->Nothing();
            ada->Say("done");
        }(play.Ada));
    EXPECT_THAT(play.Ada->Did(), ElementsAre("1"));
    play.Stage.Step();
    EXPECT_THAT(play.Ada->Did(), ElementsAre("counted", "failing"));
    play.Stage.Step();
    EXPECT_THAT(play.Ada->Did(), ElementsAre("done"));
    EXPECT_EQ(play.Stage.routines.Count(), 0u);
}

TEST(Routine, WaitsAsLongAsATweenOfTheSameLengthAndGoesOnAfterIt)
{
    Play play;
    Actor* ada = play.Ada;
    // Begun before the routine with the same length, so both end in the tenth step, the tween
    // first.
    Tweens::Run(ada, 0, 1, 1, [](float) {}).OnEnd(ada, [ada] { ada->Say("tween"); });
    ada->Run(
        [](Actor* ada) -> Routine
        {
            co_await Wait(1);
            ada->Say("wait");
            // A time already over still waits for the next frame.
            co_await Wait(-1);
            ada->Say("next frame");
        }(ada));
    // Nine steps make 0.9 seconds. Ten times 0.1 added up as doubles falls just short of 1, so an
    // exact comparison could come a frame late.
    for (int i = 0; i < 9; ++i) play.Stage.Step(0.1);
    EXPECT_THAT(ada->Did(), IsEmpty());
    play.Stage.Step(0.1);
    EXPECT_THAT(ada->Did(), ElementsAre("tween", "wait"));
    play.Stage.Step(0.1);
    EXPECT_THAT(ada->Did(), ElementsAre("next frame"));
}

TEST(Routine, LooksAtConditionsFromTheNextFrameOn)
{
    Play play;
    // Static, so the lambdas can read it without a capture; it is set again below because it keeps
    // its value when the test is repeated.
    static bool ready;
    ready = true;
    play.Ada->Run(
        [](Actor* ada) -> Routine
        {
            // True already, but first asked in the next step, which is why nothing has been said
            // before it.
            co_await Until([] { return ready; });
            ada->Say("ready");
            co_await While([] { return ready; });
            ada->Say("not ready");
            Tween none;
            // A tween that was never started counts as ended, though it too costs a frame.
            co_await Ended(none);
            ada->Say("ended");
            // An int isn't a std::exception, so this also covers things thrown without a message.
            co_await Until([]() -> bool { throw 1; }); // ends the routine
            ada->Say("never");
        }(play.Ada));
    EXPECT_THAT(play.Ada->Did(), IsEmpty());
    play.Stage.Step();
    EXPECT_THAT(play.Ada->Did(), ElementsAre("ready"));
    play.Stage.Step();
    ready = false;
    play.Stage.Step();
    EXPECT_THAT(play.Ada->Did(), ElementsAre("not ready"));
    play.Stage.Step();
    EXPECT_THAT(play.Ada->Did(), ElementsAre("ended"));
    play.Stage.Step();
    EXPECT_EQ(play.Stage.routines.Count(), 0u);
}

TEST(Routine, GoesOnAtTheEndOfTheFrame)
{
    struct Late : Actor
    {
        void OnLateFrame() override { Say("late frame"); }
    };
    Play play;
    Late& late = play.Root.Add<Late>();
    late.Run(
        [](Actor* late) -> Routine
        {
            co_await NextFrame();
            late->Say("routine");
            co_await EndOfFrame();
            late->Say("end of frame");
        }(&late));
    play.Stage.Step();
    // Within one step the waiting routines come first, then OnLateFrame, then those that wait for
    // the end of the frame.
    EXPECT_THAT(late.Did(), ElementsAre("routine", "late frame", "end of frame"));
}

TEST(Routine, WaitsForAnotherAndGoesOnInTheFrameInWhichThatEnds)
{
    auto wait = [](Actor* waiter, RoutineHandle other) -> Routine
    {
        co_await other;
        waiter->Say("goes on");
    };
    Play play;
    RoutineHandle counting = play.Bo->Run(play.Bo->Count(2));
    play.Ada->Run(wait(play.Ada, counting));
    play.Stage.Step();
    EXPECT_THAT(play.Ada->Did(), IsEmpty());
    // Bo's count ends in this second step, and the waiter follows without another frame.
    play.Stage.Step();
    EXPECT_THAT(play.Ada->Did(), ElementsAre("goes on"));

    // Also when that one was started later, and when it is stopped instead.
    static RoutineHandle later;
    play.Ada->Run(
        [](Actor* ada) -> Routine
        {
            co_await NextFrame();
            co_await later;
            ada->Say("goes on");
        }(play.Ada));
    later = play.Bo->Run(play.Bo->Count(9));
    play.Stage.Step();
    play.Stage.Step();
    // Count(9) would go on for several more frames, so only the stop can release the waiter.
    later.Stop();
    play.Stage.Step();
    EXPECT_THAT(play.Ada->Did(), ElementsAre("goes on"));
}

TEST(Routine, RemembersWhatItThrew)
{
    Play play;
    RoutineHandle failing = play.Ada->Run(play.Ada->Fail()), counting = play.Bo->Run(play.Bo->Count(1));
    EXPECT_EQ(failing.Failure(), "");
    play.Stage.Step();
    EXPECT_EQ(failing.Failure(), "no picture");
    // Empty while running and also after a normal end, so an empty text doesn't tell the two
    // apart.
    EXPECT_EQ(counting.Failure(), "");
}

TEST(Routine, MayStartAnotherFromWhatItHolds)
{
    struct Door : Actor
    {
        Routine Hold()
        {
            struct Latch
            {
                Door* Owner;
                // Runs while the stopped routine is being freed, so the list of routines has to
                // bear a new entry in the middle of a removal.
                ~Latch() { Owner->Run(Owner->Count(1)); }
            } latch{this};
            co_await Wait(9);
        }
    };
    Play play;
    Door& door = play.Root.Add<Door>();
    door.Run(door.Hold()).Stop();
    play.Stage.Step();
    play.Stage.Step();
    EXPECT_THAT(door.Did(), ElementsAre("1", "counted"));
}

TEST(Routine, MayStopItself)
{
    static RoutineHandle self;
    Play play;
    self = play.Ada->Run(
        [](Actor* ada) -> Routine
        {
            co_await NextFrame();
            // The coroutine is executing just now and can't be freed yet; it runs on to its next
            // wait and isn't resumed from there.
            self.Stop();
            ada->Say("still in this step");
            co_await NextFrame();
            ada->Say("never");
        }(play.Ada));
    play.Stage.Step();
    play.Stage.Step();
    EXPECT_THAT(play.Ada->Did(), ElementsAre("still in this step"));
    EXPECT_FALSE(self.IsRunning());
}

TEST(Routine, GivesWayToItsSuccessorInASlot)
{
    struct Door : Actor
    {
        // Run with a slot stops what the slot holds and puts the new routine there.
        RoutineHandle Change;
        void Open() { Run(Change, Opening()); }
        void Close() { Run(Change, Closing()); }
        Routine Opening()
        {
            // The handle must be in the slot before the body starts, or the Close below couldn't
            // find this routine to stop it.
            Say(Change.IsRunning() ? "opens" : "the slot is filled too late");
            Close();
            co_await NextFrame();
            Say("never");
        }
        Routine Closing()
        {
            Say("closes");
            co_await NextFrame();
            Say("closed");
        }
    };
    Play play;
    Door& door = play.Root.Add<Door>();
    door.Open();
    // Open returns after Close has filled the slot from within, and must not put the handle of the
    // replaced routine back.
    EXPECT_TRUE(door.Change.IsRunning());
    play.Stage.Step();
    play.Stage.Step();
    EXPECT_THAT(door.Did(), ElementsAre("opens", "closes", "closed"));
}

// What ends a routine, and what doesn't.
TEST(Routine, EndsWithItsNodeButNotWithItsComponent)
{
    struct Case
    {
        const char* What;
        void (*Do)(Play&);
        bool GoesOn;
    };
    for (const Case& c :
         {
             Case{"nothing", [](Play&) {}, true},
             Case{"the node is hidden and shown again",
                  [](Play& play)
                  {
                      // Showing the node again doesn't revive what hiding it has ended.
                      play.Ada->Object->SetActive(false);
                      play.Ada->Object->SetActive(true);
                  },
                  false},
             Case{"a parent is hidden", [](Play& play) { play.Root.SetActive(false); }, false},
             Case{"the component is disabled", [](Play& play) { play.Ada->SetEnabled(false); }, true},
             Case{"all of the component's are stopped", [](Play& play) { play.Ada->StopRoutines(); }, false},
             Case{"the other's are stopped", [](Play& play) { play.Bo->StopRoutines(); }, true},
             Case{"the node moves", [](Play& play) { play.Ada->Object->SetParent(play.Bo->Object); }, true},
         })
    {
        SCOPED_TRACE(c.What);
        Play play;
        play.Ada->Run(play.Ada->Count(1));
        // Throws away the "1" from the start, so anything found after the step is the "counted" of
        // a routine that went on.
        play.Ada->Did();
        c.Do(play);
        play.Stage.Step();
        EXPECT_EQ(!play.Ada->Did().empty(), c.GoesOn);
    }
}

TEST(Routine, OfADestroyedMemberEndsWhoeverRunsIt)
{
    Play play;
    play.Ada->Run(
        [](Actor* ada, Actor* bo) -> Routine
        {
            // The awaited coroutine works on Bo, though Ada runs it; when Bo goes it ends, and
            // Ada's own part resumes a step later.
            co_await bo->Count(5);
            ada->Say("goes on");
        }(play.Ada, play.Bo));
    play.Bo->Object->Destroy();
    play.Stage.Step();
    EXPECT_THAT(play.Ada->Did(), IsEmpty());
    play.Stage.Step();
    EXPECT_THAT(play.Ada->Did(), ElementsAre("goes on"));

    // One that is kept and run later counts as ended when its component has gone by then.
    Actor& cy = play.Root.AddChild("Cy").Add<Actor>();
    // The coroutine points to cy, so running it after cy has gone would touch freed memory.
    Routine kept = cy.Count(1);
    cy.Object->Destroy();
    play.Stage.Step();
    EXPECT_FALSE(play.Ada->Run(std::move(kept)).IsRunning());
}

TEST(Routine, OfADeletedManagerIsNeverTouchedAgain)
{
    struct Manager : Trackable
    {
        int Asked = 0;
        Routine Test()
        {
            // Never true here, so only the end of the manager can end this wait. Asking once more
            // after that would write to freed memory.
            co_await Until([this] { return ++Asked < 0; });
        }
        Routine Sleep()
        {
            co_await Wait(0.01f);
            ++Asked;
        }
        Routine Delegate(Actor* to)
        {
            co_await to->Count(1);
            ++Asked;
        }
    };
    Play play;
    auto manager = std::make_unique<Manager>();
    play.Ada->Run(manager->Test());
    play.Ada->Run(manager->Sleep());
    play.Ada->Run(manager->Delegate(play.Bo));
    manager.reset();
    // Longer than the 0.01 seconds of Sleep, so that wait would have run out had it been kept.
    play.Stage.Run(0.1);
    // Said at the start. No "counted" follows, because the awaited part ends along with the
    // manager's routine, although Bo is still there.
    EXPECT_THAT(play.Bo->Did(), ElementsAre("1"));
    EXPECT_EQ(play.Stage.routines.Count(), 0u);
}

TEST(Routine, FreesItsLocalsBeforeItsComponentGoes)
{
    struct Guard : Actor
    {
        int Open = 0;
        // The local in Watch counts Open down through its owner, so the coroutine has to be freed
        // before this destructor runs.
        ~Guard() override { EXPECT_EQ(Open, 0); }
        Routine Watch()
        {
            struct Local
            {
                Guard* Owner;
                ~Local() { --Owner->Open; }
            } local{this};
            ++Open;
            co_await Wait(9);
        }
    };
    Play play;
    Guard& guard = play.Root.AddChild("guard").Add<Guard>();
    guard.Run(guard.Watch());
    EXPECT_EQ(guard.Open, 1);
    guard.Object->Destroy();
    play.Stage.Step();
    EXPECT_EQ(play.Stage.routines.Count(), 0u);
}
