/*
 * Measures what the stage costs with many tweens and waiting routines, with pooled nodes and with
 * a long list. The stages are stepped by hand, and each benchmark first brings its nodes into a
 * steady state, so that the figures show a usual frame rather than the first one.
 */
#include "Measure.h"

#include "engine/core/Pool.h"
#include "engine/core/Stage.h"
#include "engine/core/tweens/Tweens.h"
#include "engine/layout/Layout.h"
#include "engine/layout/LayoutElement.h"
#include "engine/layout/VerticalLayout.h"

using namespace Engine;

namespace
{
struct Sleeper : Component
{
    bool IsAwake = false;
    // So long that it is still waiting when the benchmark ends.
    Routine Sleep() { co_await Wait(1e9f); }
    Routine Listen()
    {
        // The condition stays false in the first benchmark, so these routines keep waiting there.
        co_await Until([this] { return IsAwake; });
    }
};

// A card has eleven sleepers, its own and one in each of its ten parts.
void BuildCard(Node& card)
{
    card.SetSize({60, 80});
    card.Add<Sleeper>();
    for (int i = 0; i < 10; ++i) card.AddChild("part").Add<Sleeper>();
}
}

MEASURE(Core)
{
    Stage stage;
    Sleeper* sleeper = nullptr;
    Node& root = stage.Add("root", [&](Node& node) { sleeper = &node.Add<Sleeper>(); });
    stage.Step();
    // What a step costs with almost nothing on the stage. It is taken before the tweens and
    // routines exist and subtracted below, so that only their share is left.
    double atRest = Bench::Milliseconds([&] { stage.Step(); });

    // Distance and duration are so large that no tween ends while it is measured.
    for (int i = 0; i < 1000; ++i) Tweens::Move(&root.AddChild("card"), {1e6f, 0}, 1e6f);
    // Two routines in each turn make the 1,000, one half waiting for time and the other for a
    // condition.
    for (int i = 0; i < 500; ++i)
    {
        sleeper->Run(sleeper->Sleep());
        sleeper->Run(sleeper->Listen());
    }
    // Lets the new tweens and routines have their first frame outside the measurement.
    stage.Step();
    Bench::AtMost("1,000 tweens and 1,000 waiting routines, a frame", Bench::Milliseconds([&] { stage.Step(); }) - atRest, "ms", 0.4);
    Bench::AtMost("what they allocate in a frame", Bench::Allocations([&] { stage.Step(); }), "times", 0);
}

MEASURE(Pools)
{
    Pool& pool = Pool::Named("bench");
    pool.Register("Card", &BuildCard);
    Stage stage;
    Node& list = stage.Add("list", [](Node& node) { node.Add<VerticalLayout>(); });
    auto play = [&]
    {
        Node* card = pool.Spawn("Card", &list);
        auto* sleeper = card->Get<Sleeper>();
        sleeper->Run(sleeper->Sleep());
        // Lasts longer than the single step below, so the card is returned with a tween and a
        // routine still unfinished.
        Tweens::Scale(card, {1, 1}, 1).OnEnd(sleeper, [sleeper] { sleeper->IsAwake = true; });
        stage.Step();
        // Stopped before the card goes back, so the tween doesn't go on with a card that waits in
        // the pool.
        Tweens::Kill(card);
        pool.Return(card);
        stage.Step();
    };
    // Lets the pool and the lists behind it reach their size. Allocations adds one more uncounted
    // run, so the counted ones begin with the fifth.
    for (int i = 0; i < 3; ++i) play();
    Bench::AtMost("a card that is spawned, played with and returned", Bench::Allocations(play), "allocations", 0);
}

MEASURE(Layout)
{
    Stage stage;
    Node* row = nullptr;
    Node& list = stage.Add("list",
                           [&](Node& node)
                           {
                               VerticalLayout& column = node.Add<VerticalLayout>();
                               column.FitChildren = {true, true};
                               for (int i = 0; i < 200; ++i)
                               {
                                   row = &node.AddChild("row");
                                   row->Add<LayoutElement>().Preferred = {100, 20};
                                   row->AddChild("icon");
                                   row->AddChild("caption");
                               }
                           });
    Bench::AtMost("200 rows of a list laid out", Bench::Milliseconds([&] { Layout::Now(list); }), "ms", 0.15);
}
