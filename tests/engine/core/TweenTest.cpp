/*
 * Plays tweens on a Stage frame by frame and compares what the nodes show with places worked out
 * by hand. The fixture hangs two nodes under a root whose Notes component gathers the words that
 * callbacks leave. A test starts tweens, steps or runs the stage, then reads the nodes and takes
 * the notes. Starting a tween doesn't move its node yet; From and Complete act at once, without a
 * frame. The easing curves are checked as plain functions, without a stage.
 */
#include "engine/core/Stage.h"
#include "engine/core/tweens/Tweens.h"

#include <gmock/gmock.h>

using namespace Engine;
using testing::ElementsAre;
using testing::IsEmpty;

namespace
{
struct Notes : Component
{
    std::vector<std::string> Taken;
    void Note(std::string what) { Taken.push_back(std::move(what)); }
    // Leaves Taken empty, so each check sees only what was noted since the last one.
    std::vector<std::string> Take() { return std::exchange(Taken, {}); }
};

class TweenTest : public testing::Test
{
protected:
    Stage stage;
    // Must be declared before root, whose initialiser fills it in; declared after it, this nullptr
    // would wipe the pointer again.
    Notes* notes = nullptr;
    Node& root = stage.Add("root", [this](Node& node) { notes = &node.Add<Notes>(); });
    Node& card = root.AddChild("card");
    Node& bird = root.AddChild("bird");

    // The text is captured by value, because the callback runs long after this call has returned.
    auto Noting(std::string what)
    {
        return [this, what] { notes->Note(what); };
    }
};

void ExpectAt(Vec2 a, Vec2 b, float tolerance = 0.001f)
{
    EXPECT_NEAR(a.X, b.X, tolerance);
    EXPECT_NEAR(a.Y, b.Y, tolerance);
}
}

TEST(Ease, RunsFromStartToEndAndBackIntoItself)
{
    // Relies on the kinds being numbered without a gap, Linear first and then in threes: in, out,
    // in-out.
    for (int kind = Ease::Linear; kind <= Ease::InOutBounce; ++kind)
    {
        SCOPED_TRACE(kind);
        auto at = [=](float t) { return Ease::At(Ease::Kind(kind), t); };
        EXPECT_EQ(at(0), 0);
        EXPECT_EQ(at(1), 1);
        EXPECT_NEAR(at(0.001f), 0, 0.05f);
        EXPECT_NEAR(at(0.999f), 1, 0.05f);
        if (kind == Ease::Linear) continue;
        // The first kind of the same three: an offset of 4 from InSine gives 4 / 3 * 3 = 3, the
        // in-curve of the second three.
        int in = (kind - Ease::InSine) / 3 * 3 + Ease::InSine;
        for (float t : {0.1f, 0.3f, 0.45f})
        {
            // An in-out curve mirrors itself about its middle, an in-curve mirrors the out-curve
            // beside it. For InQuad at 0.1, OutQuad at 0.9 is 0.99, and 1 - 0.99 is 0.01, the
            // square of 0.1.
            float mirrored = (kind - Ease::InSine) % 3 == 2 ? at(1 - t) : Ease::At(Ease::Kind(in + (kind == in ? 1 : 0)), 1 - t);
            EXPECT_NEAR(at(t), 1 - mirrored, 0.0001f) << t;
        }
    }
    // By hand: 1 - (1 - 0.5) * (1 - 0.5) = 0.75.
    EXPECT_FLOAT_EQ(Ease::At(Ease::OutQuad, 0.5f), 0.75f);
    // Back curves leave the range from 0 to 1, so nobody may clamp what At returns.
    EXPECT_GT(Ease::At(Ease::OutBack, 0.7f), 1.03f);
    EXPECT_LT(Ease::At(Ease::InBack, 0.3f), -0.03f);
    EXPECT_NEAR(Ease::At(Ease::OutBounce, 1 / 2.75f), 1, 0.0001f);
}

// Frames never add up exactly to a delay.
TEST_F(TweenTest, NeverShowsItsEndFirst)
{
    // Delays of whole sixtieths end right on a frame, where rounding may fall to either side. The
    // first place shown must still be near the start, not the 10 at the end.
    for (int part = 1; part < 60; ++part)
    {
        card.SetPosition({0, 0});
        Tween move = Tweens::Move(&card, {10, 0}, 0.5f).SetDelay(float(part) / 60);
        while (card.Position().X == 0) stage.Step();
        EXPECT_LT(card.Position().X, 2) << part;
        // Without this the old move would still push the card in the next round and end its wait
        // too early.
        move.Kill();
    }
}

TEST_F(TweenTest, ReadsItsStartAfterTheDelay)
{
    Tween move = Tweens::Move(&card, {10, 0}, 1).SetEase(Ease::Linear).SetDelay(0.5f);
    stage.Run(0.25);
    // Half the delay is over. The move later starts from this 2 and is half done after one second
    // in all: 2 + (10 - 2) * 0.5 = 6. A start read at creation would give 5.
    card.SetPosition({2, 0});
    stage.Run(0.75);
    ExpectAt(card.Position(), {6, 0}, 0.01f);
    // Half of the way from 0 to 20 is 10, so one more frame must lie beyond it.
    move.ChangeValues({0, 0}, {20, 0}); // keeps its place in time
    stage.Step();
    EXPECT_GT(card.Position().X, 10);
    move.Complete();
    EXPECT_EQ(card.Position(), Vec2(20, 0));
    EXPECT_FALSE(move.IsRunning());
}

TEST_F(TweenTest, BeginsInTheNextFrameEvenWithoutLength)
{
    Tweens::Move(&card, {5, 5}, 0);
    EXPECT_EQ(card.Position(), Vec2(0, 0));
    stage.Step();
    EXPECT_EQ(card.Position(), Vec2(5, 5));

    // So a callback that starts the same again and again can't hang a frame.
    static int rounds;
    // Set here as well, since a static keeps its count when the test is repeated in one process.
    rounds = 0;
    struct Again
    {
        static void Go(Node* node)
        {
            // The direct call makes it 1, and each of the two frames ends one tween and starts the
            // next, which gives 3.
            ++rounds;
            Tweens::Move(node, {}, 0).OnEnd(node, [node] { Go(node); });
        }
    };
    Again::Go(&card);
    stage.Step();
    stage.Step();
    EXPECT_EQ(rounds, 3);
}

TEST_F(TweenTest, MovesEveryKindOfValueToItsTarget)
{
    card.SetSize({10, 10});
    Tweens::MoveX(&card, 3, 0.1f);
    Tweens::MoveY(&card, 4, 0.1f);
    Tweens::Scale(&card, {2, 3}, 0.1f);
    Tweens::Size(&card, {30, 20}, 0.1f);
    // More than a full turn: the angle must run all the way and not be folded into one turn.
    Tweens::Rotate(&card, -396, 0.1f);
    Tweens::MoveWorld(&bird, {7, 8}, 0.1f);
    Tweens::Anchors(&bird, {0, 0}, {1, 0}, 0.1f);
    stage.Run(0.05);
    EXPECT_LT(card.Angle(), -100);
    stage.Run(0.05);
    // Compared exactly, because the last frame has to set the target itself and not a sum that
    // comes near it.
    EXPECT_EQ(card.Position(), Vec2(3, 4));
    EXPECT_EQ(card.Scale(), Vec2(2, 3));
    EXPECT_EQ(card.Size(), Vec2(30, 20));
    EXPECT_EQ(card.Angle(), -396);
    EXPECT_EQ(bird.AnchorMax(), Vec2(1, 0));
}

TEST_F(TweenTest, AddsMovesByADistance)
{
    Tweens::MoveBy(&card, {10, 0}, 1).SetEase(Ease::Linear);
    // Each of the two adds only what it gained since the last frame, so they share a node and keep
    // the 100 set by code: 100 + 10 and 6. Writing whole positions would lose it.
    Tweens::MoveBy(&card, {0, 6}, 0.5f);
    stage.Run(0.5);
    card.SetPosition(card.Position() + Vec2{100, 0}); // by code, meanwhile
    stage.Run(0.5);
    ExpectAt(card.Position(), {110, 6});
}

TEST_F(TweenTest, SetsFromAtOnceAndRoundsToWholeUnits)
{
    // The start shows at once, although the tween itself waits a second.
    Tweens::Scale(&card, {1, 1}, 1).SetDelay(1).From({0, 0});
    EXPECT_EQ(card.Scale(), Vec2(0, 0));
    Tweens::Move(&bird, {3, 0}, 1).Snap();
    for (int i = 0; i < 60; ++i)
    {
        stage.Step();
        EXPECT_EQ(bird.Position().X, std::floor(bird.Position().X));
    }
}

TEST_F(TweenTest, LoopsThereAndBack)
{
    // A round lasts 0.1 s, so after the first the card is at the far end and OnEnd has yet to
    // come.
    Tweens::Move(&card, {8, 0}, 0.1f).SetEase(Ease::Linear).SetLoops(2, LoopKind::Yoyo).OnEnd(notes, Noting("home"));
    stage.Run(0.1);
    ExpectAt(card.Position(), {8, 0}, 0.01f);
    EXPECT_THAT(notes->Take(), IsEmpty());
    stage.Run(0.1);
    EXPECT_EQ(card.Position(), Vec2(0, 0));
    EXPECT_THAT(notes->Take(), ElementsAre("home"));

    Tween endless = Tweens::Move(&bird, {8, 0}, 0.1f).SetLoops(-1);
    Tweens::Complete(&bird); // leaves it alone
    stage.Run(5);
    EXPECT_TRUE(endless.IsRunning());
    Tweens::Kill(&bird);
    EXPECT_FALSE(endless.IsRunning());
}

TEST_F(TweenTest, IsControlledByItsHandle)
{
    // The callback runs after the node has moved, so both values agree to the last bit.
    Tween move = Tweens::Move(&card, {10, 0}, 1).SetEase(Ease::Linear).OnStep(notes, [this](float x) { EXPECT_EQ(x, card.Position().X); });
    stage.Run(0.2);
    move.Skip(0.5f);
    stage.Step();
    // 0.2 s run, 0.5 s skipped and one frame of 1/60 s make 0.717 of the way, times 10.
    ExpectAt(card.Position(), {7.17f, 0}, 0.01f);
    move.Kill();
    stage.Run(1);
    ExpectAt(card.Position(), {7.17f, 0}, 0.01f);
    move.Skip(0.1f); // it is gone, and so is everything about it
    EXPECT_FALSE(move.IsRunning());
    // A null node yields a tween that takes further settings and never runs.
    EXPECT_FALSE(Tweens::Move(nullptr, {}, 1).SetEase(Ease::Linear).IsRunning());
}

TEST_F(TweenTest, ForgetsCallbacksWhoseOwnerHasGone)
{
    Notes& brief = root.AddChild("brief").Add<Notes>();
    // The callback holds a reference to brief, which is destroyed before the tween ends; calling
    // it would touch a dead object. The card's move itself goes on.
    Tweens::Move(&card, {1, 0}, 0.1f).OnEnd(&brief, [&brief] { brief.Note("late"); });
    // Here the moved node goes, so the tween ends with it and its OnEnd stays silent, although the
    // owner of that callback still lives.
    Tween orphan = Tweens::Move(brief.Object, {1, 0}, 0.1f).OnEnd(notes, Noting("never"));
    brief.Object->Destroy();
    stage.Run(0.2);
    EXPECT_EQ(card.Position(), Vec2(1, 0));
    EXPECT_FALSE(orphan.IsRunning());
    EXPECT_THAT(notes->Take(), IsEmpty());
}

TEST_F(TweenTest, PunchesAndReturnsExactly)
{
    // Neither number is exact in binary, so swings added and taken back would leave a rest. Only
    // putting back the stored start passes.
    card.SetPosition({0.1f, 0.7f});
    Tweens::PunchPosition(&card, {10, 0}, 0.5f);
    float right = 0, left = 0;
    for (int i = 0; i < 30; ++i)
    {
        stage.Step();
        right = std::max(right, card.Position().X);
        left = std::min(left, card.Position().X);
    }
    EXPECT_GT(right, 8);
    EXPECT_LT(left, -5);
    EXPECT_EQ(card.Position(), Vec2(0.1f, 0.7f));

    Tweens::PunchScale(&bird, {0.5f, 0.5f}, 0.05f, 10, 0); // one swing, none to the other side
    stage.Step();
    EXPECT_GT(bird.Scale().X, 1.2f);
    stage.Run(0.05);
    EXPECT_EQ(bird.Scale(), Vec2(1, 1));
}

TEST_F(TweenTest, FollowsACurveAtConstantSpeed)
{
    card.SetPosition({0, 0});
    // The legs are 10, 90 and 50 long. Equal time for each would make the steps differ up to nine
    // times, so time has to be shared out by length.
    Tweens::MoveAlong(&card, {{10, 0}, {100, 0}, {100, 50}}, 1).SetEase(Ease::Linear);
    Vec2 last;
    std::vector<float> steps;
    for (int i = 0; i < 60; ++i)
    {
        stage.Step();
        steps.push_back((card.Position() - last).Length());
        last = card.Position();
    }
    ExpectAt(last, {100, 50}, 0.01f);
    EXPECT_LT(*std::ranges::max_element(steps), 1.1f * *std::ranges::min_element(steps));
}

TEST_F(TweenTest, SequencesPlayTheirPartsInOrderAndInRounds)
{
    Sequence flight = Tweens::Sequence(&card);
    flight.Append(Tweens::Move(&card, {10, 0}, 0.2f).SetEase(Ease::Linear).OnEnd(notes, Noting("there")));
    flight.Join(Tweens::Scale(&card, {2, 2}, 0.1f));
    flight.Call(notes, Noting("call"));
    // One round: the move from 0 to 0.2 s with the scaling beside it, the call at 0.2, the pause
    // until 0.3, the way back until 0.5. The check at 0.25 falls into the pause.
    flight.Interval(0.1f);
    flight.Append(Tweens::Move(&card, {0, 0}, 0.2f));
    flight.SetLoops(2).OnEnd(notes, Noting("done"));

    stage.Run(0.25);
    EXPECT_EQ(card.Position(), Vec2(10, 0));
    EXPECT_EQ(card.Scale(), Vec2(2, 2));
    EXPECT_THAT(notes->Take(), ElementsAre("there", "call"));
    stage.Run(0.25); // the second round begins where the first did
    EXPECT_LT(card.Position().X, 1);
    EXPECT_EQ(card.Scale(), Vec2(1, 1));
    stage.Run(0.5);
    // Parts speak again in each round, the sequence's own OnEnd once after the last.
    EXPECT_THAT(notes->Take(), ElementsAre("there", "call", "done"));
    EXPECT_FALSE(Tweens::IsRunning(&card));
}

TEST_F(TweenTest, SequencesGoOnWithoutAPartThatIsKilled)
{
    Sequence both = Tweens::Sequence(&card);
    both.Join(Tweens::Move(&card, {5, 0}, 0.5f)).Join(Tweens::Move(&bird, {5, 0}, 0.5f));
    stage.Run(0.1);
    Tweens::Kill(&bird);
    Vec2 place = bird.Position();
    stage.Run(0.5);
    EXPECT_EQ(bird.Position(), place);
    EXPECT_EQ(card.Position(), Vec2(5, 0));

    // Completing leaps to the end of everything; a part that loops for ever can't be completed.
    Sequence quick = Tweens::Sequence(&card);
    quick.Append(Tweens::Move(&card, {1, 1}, 1)).Append(Tweens::Move(&bird, {2, 2}, 1)).Call(notes, Noting("call"));
    // The sequence belongs to the card, so completing the card also carries the bird to its end
    // and makes the call.
    Tweens::Complete(&card);
    EXPECT_EQ(card.Position(), Vec2(1, 1));
    EXPECT_EQ(bird.Position(), Vec2(2, 2));
    EXPECT_THAT(notes->Take(), ElementsAre("call"));
}

TEST_F(TweenTest, SequencesRunBackwardsThroughTheirParts)
{
    Sequence there = Tweens::Sequence(&card);
    there.Append(Tweens::Move(&card, {10, 0}, 0.1f)).Append(Tweens::Move(&card, {10, 10}, 0.1f)).SetLoops(2, LoopKind::Yoyo);
    stage.Run(0.2);
    ExpectAt(card.Position(), {10, 10}, 0.01f);
    // The way back plays the second move first, so after 0.3 s the card is at the corner between
    // the two.
    stage.Run(0.1);
    ExpectAt(card.Position(), {10, 0}, 0.01f);
    stage.Run(0.1);
    EXPECT_EQ(card.Position(), Vec2(0, 0));
}
