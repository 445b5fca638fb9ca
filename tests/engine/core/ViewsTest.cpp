// Pieces of a game as its views are written, played by a finger: a dial that opens and shuts, and a stack of cards of which
// the top one is dragged onto the dial.
#include "engine/core/Pool.h"
#include "engine/core/Stage.h"
#include "engine/core/tweens/Tweens.h"
#include "engine/draw/Image.h"

#include <deque>
#include <gmock/gmock.h>

using namespace Engine;
using testing::ElementsAre;

namespace
{

// Runs what views ask for one after the other. A step that fails, or whose view has gone, doesn't hold up the rest.
class Queue : public Component
{
public:
    // Starts Work only when none is running; otherwise the running one comes to this step by
    // itself. The step is put in line first, so that Work finds it even if it begins at once.
    void Add(Routine next)
    {
        waiting.push_back(std::move(next));
        if (!work.IsRunning()) Run(work, Work());
    }
    bool IsBusy() const { return work.IsRunning(); }

private:
    Routine Work()
    {
        while (!waiting.empty())
        {
            // Taken out of the line before it is awaited, so what is added meanwhile queues behind
            // it and no step runs twice.
            Routine next = std::move(waiting.front());
            waiting.pop_front();
            co_await std::move(next);
        }
    }
    std::deque<Routine> waiting;
    RoutineHandle work;
};

class Dial : public Component
{
public:
    bool IsOpen = false;
    std::vector<std::string> Story;

    // Opening and closing share one handle and one node, so the later call has the last word.
    void Open() { Run(change, Slide(true)); }
    void Close() { Run(change, Slide(false)); }

    Routine Reward(std::string what)
    {
        Open();
        // Waits for the dial to be open, not for its own slide: a Close in between only delays the
        // reward, and anybody's Open lets it go on.
        co_await Until([this] { return IsOpen; });
        if (what == "broken") throw std::runtime_error("no picture");
        Story.push_back(what);
        co_await Wait(0.2f);
    }

private:
    Routine Slide(bool open)
    {
        // Not open while moving in either direction, so a reward can't go on before the slide has
        // ended.
        IsOpen = false;
        // The old move has to go first, or two moves would pull at the dial.
        Tweens::Kill(Object);
        co_await Ended(Tweens::Move(Object, {open ? -130.f : 0.f, 0}, 0.4f));
        IsOpen = open;
    }
    RoutineHandle change;
};

class Card : public Component, public PressHandler, public ClickHandler, public DragHandler
{
public:
    std::string Person;
    Dial* Goal = nullptr;
    int Clicks = 0, Losses = 0;
    bool IsHeld = false, IsFlying = false;

    void Init(std::string person, Dial* goal)
    {
        Person = std::move(person);
        Goal = goal;
    }
    // Ends tweens and flags before the card goes back, because the next Spawn may hand out this
    // same object. Clicks and Losses are kept.
    void Clear()
    {
        Tweens::Kill(Object);
        IsHeld = IsFlying = false;
        speed = {};
        Pool::Named("views test").Return(Object);
    }

    void OnPointerDown(PointerEvent&) override
    {
        IsHeld = true;
        Tweens::Scale(Object, {1.1f, 1.1f}, 0.1f);
    }
    void OnPointerUp(PointerEvent&) override
    {
        IsHeld = false;
        // A tap may be shorter than the 0.1 s of growing. Were that tween left running, it would
        // swell the card again after the scale is set back.
        Tweens::Complete(Object);
        Object->SetScale({1, 1});
    }
    void OnPointerClick(PointerEvent&) override { ++Clicks; }
    void OnDrag(PointerEvent& pointer) override { Object->SetPosition(Object->Position() + pointer.Delta); }
    void OnEndDrag(PointerEvent&) override
    {
        // What counts is the card's own place, turned into the dial's coordinates, and not where
        // the finger is.
        if (Goal->Object->LocalRect().Contains(Goal->Object->ToLocal(Object->WorldPosition()))) Run(Fly(Goal));
    }
    // Without this IsHeld would stay true and the card would never spring home.
    void OnPointerLost(PointerEvent&) override
    {
        IsHeld = false;
        ++Losses;
    }
    void OnLateFrame() override
    {
        // Home is the parent's origin. The speed is carried from frame to frame, which is why
        // Clear has to reset it.
        if (!IsHeld && !IsFlying) Object->SetPosition(Damp(Object->Position(), {}, speed, 0.1f, Time::Delta()));
    }

private:
    // The dial may be destroyed during the flight, so it is held by a Ref and asked again after
    // the wait.
    Routine Fly(Ref<Dial> to)
    {
        // Set before the wait, or OnLateFrame would pull the card home on its way.
        IsFlying = true;
        Object->SetParent(Object->Parent()->Parent(), true);
        Sequence flight = Tweens::Sequence(Object);
        // Both start together, so the flight lasts as long as the longer one, 0.9 s.
        flight.Join(Tweens::MoveWorld(Object, to->Object->WorldPosition(), 0.7f)).Join(Tweens::Scale(Object, {0, 0}, 0.9f));
        co_await Ended(flight);
        if (to) to->Story.push_back(Person);
        Clear();
    }
    Vec2 speed;
};

void BuildCard(Node& card)
{
    card.SetSize({60, 80});
    card.Add<Image>();
    card.Add<Card>();
}

class Views : public testing::Test
{
protected:
    static void SetUpTestSuite() { Pool::Named("views test").Register("Card", &BuildCard); }

    Stage stage;
    Queue* queue = nullptr;
    Dial* dial = nullptr;
    Node* stack = nullptr;
    // Declared after the pointers it fills, whose own initialisers would otherwise set them back
    // to null.
    Node& camp = stage.Add("camp",
                           [this](Node& camp)
                           {
                               queue = &camp.Add<Queue>();
                               dial = &camp.AddChild("dial").Add<Dial>();
                               dial->Object->SetSize({80, 80});
                               stack = &camp.AddChild("stack");
                               stack->SetPosition({0, -200});
                           });

    Card* Deal(const char* person)
    {
        Card* card = Pool::Named("views test").Spawn<Card>("Card", stack);
        card->Init(person, dial);
        return card;
    }
};

}

TEST_F(Views, ADialShutsWhileItOpensAndItsQueueWaitsForIt)
{
    dial->Open();
    stage.Run(0.2);
    // Turned round halfway, the dial gets a full 0.4 s for the way back.
    dial->Close();
    stage.Run(0.4);
    EXPECT_FALSE(dial->IsOpen);
    EXPECT_EQ(dial->Object->Position(), Vec2(0, 0));

    for (const char* what : {"wood", "broken", "fish"}) queue->Add(dial->Reward(what));
    stage.Run(0.1);
    dial->Close(); // the reward waits on
    stage.Run(0.5);
    EXPECT_THAT(dial->Story, ElementsAre());
    dial->Open();
    // Enough for all three: 0.4 s to open and 0.2 s of waiting for wood, 0.4 s until broken
    // throws, 0.6 s for fish, 1.6 s in all.
    stage.Run(2);
    EXPECT_THAT(dial->Story, ElementsAre("wood", "fish"));
    EXPECT_FALSE(queue->IsBusy());

    queue->Add(dial->Reward("late"));
    queue->Add(dial->Reward("never begun"));
    // The queue lives on another node, so it must let go of both routines of the dead dial and not
    // wait for ever.
    dial->Object->Destroy();
    stage.Run(0.1);
    EXPECT_FALSE(queue->IsBusy());
}

TEST_F(Views, ACardFliesToTheDialOrSpringsHome)
{
    Card* bo = Deal("Bo");
    Card* cy = Deal("Cy");
    stage.Run(0.1);
    stage.Tap(*cy->Object);
    EXPECT_EQ(cy->Clicks, 1);
    EXPECT_EQ(cy->Object->Scale(), Vec2(1, 1));

    stage.Press({0, -200});
    stage.Move({100, -200}, 0.2);
    stage.Release(); // beside the dial
    EXPECT_FALSE(cy->IsFlying);
    stage.Run(1);
    EXPECT_LT(cy->Object->Position().Length(), 0.5f);

    stage.Press({0, -200});
    stage.Move({0, 0}, 0.2);
    stage.Release();
    EXPECT_TRUE(cy->IsFlying);
    EXPECT_EQ(cy->Object->Parent(), &camp);
    // Just longer than the flight of 0.9 s.
    stage.Run(0.95);
    EXPECT_THAT(dial->Story, ElementsAre("Cy"));

    // Taken away in the middle of a drag: it is told, and its next life begins afresh.
    stage.Press({0, -200});
    stage.Move({0, -100}, 0.1);
    bo->Clear();
    EXPECT_EQ(bo->Losses, 1);
    // Cy went back to the pool earlier and Bo last, and the last one comes out first.
    EXPECT_EQ(Deal("Di"), bo);
    // The finger is still down and goes on to the dial, but the old press must have no hold on the
    // new card.
    stage.Move({0, 0}, 0.1);
    stage.Release();
    EXPECT_FALSE(bo->IsFlying || bo->IsHeld);
    EXPECT_EQ(bo->Object->Position(), Vec2(0, 0));
    EXPECT_EQ(bo->Clicks, 0);
}
