/*
 * Measures a side dial of forage places in three situations: looking for changes when there are
 * none, ticking while people work, and being dragged by a finger. Each case builds its own Strip,
 * which installs an island of generated places and then builds, loads and opens a dial on a stage.
 * Places and cards are tied to the dial by name: its group id and the name of the card in the pool
 * must match what Strip registers.
 */
#include "Measure.h"
#include "Played.h"

#include "content/records/Assignment.h"
#include "content/records/places/Forage.h"
#include "content/store/Collection.h"
#include "engine/core/Stage.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Image.h"
#include "rules/helpers/LockExtension.h"
#include "scenes/Subjects.h"
#include "scenes/templates/Stats.h"
#include "scenes/templates/Widgets.h"
#include "support/Strip.h"
#include "ui/dials/HorizontalDialView.h"
#include "ui/stats/AmountStatView.h"
#include "ui/stats/TimeStatView.h"
#include "ui/views/LocationViews.h"
#include "ui/widgets/DarkInteractive.h"

#include <fmt/format.h>

using namespace Engine;
using namespace ThornwakeIsland;

namespace
{

// As the cards of the side dials: how far the work is, and how long it takes.
class Card : public BasicLocationView<Data::Forage>
{
public:
    void Init() override
    {
        // The base goes first, because the lines below use its mainStats.
        BasicLocationView::Init();
        amount = mainStats->Add<AmountStatView>();
        time = mainStats->Add<TimeStatView>();
    }
    void Refresh() override
    {
        amount->SetAmount(model->Amount);
        // The same times at each refresh, so only the amount can differ from one card to the next.
        time->SetTime(TimeSpan::FromSeconds(90), TimeSpan::FromSeconds(120), false);
    }

private:
    AmountStatView* amount = nullptr;
    TimeStatView* time = nullptr;
};

// Repeats two inherited methods in its public part, so that the benches can call them directly.
class Dial : public HorizontalDialView<Data::Forage, Card>
{
public:
    // Strip unlocks each place it makes, so none is left out here.
    bool VisibiltyChecker(Data::Forage* place) override { return !Logic::LockExtension::IsLocked(place); }
    using HorizontalDialView::OnStateChange;
    using HorizontalDialView::Tick;
};

// A dial with so many places, of which some are worked at.
struct Strip
{
    Stage stage;
    Dial* dial = nullptr;

    Strip(int count, int busy)
    {
        RegisterTemplates();
        Pool::Named("views").Register("BenchCard",
                                      [](Node& node)
                                      {
                                          node.SetSize({60, 50});
                                          node.Add<Card>().statsContainer = &AddStats(node, {0, 20}, 50);
                                      });
        // A count of 3 gives place0, place1 and place2, each with a maximum of 9.
        std::string places;
        for (int i = 0; i < count; ++i) places += fmt::format("<forage id='place{}'><amount max='9'/></forage>", i);
        Bench::InstallIsland(places);
        for (Data::Forage* place : Data::Collection::GetGroup<Data::Forage>("forage"))
        {
            Logic::LockExtension::Unlock(place);
            place->IsNew = false;
            // Counts down past zero: with busy at 20, the first 20 places of the group get an
            // assignment of their own, and the others none.
            if (busy-- > 0) place->Assignment = New<Data::Assignment>();
        }

        stage.Add("camera", [](Node& node) { node.Add<Camera>(); });
        // Build sets the dial field, which the lines after this one need.
        stage.Add("dial", [this](Node& node) { Build(node); });
        dial->Init();
        dial->Load();
        // A second of frames after loading, and another after opening, lets what they began come
        // to rest before anything is measured.
        stage.Run(1);
        dial->Open();
        stage.Run(1);
    }

    void Build(Node& node)
    {
        dial = &node.Add<Dial>();
        dial->groupId = "forage";
        dial->groupViewName = "BenchCard";
        // One canvas serves as both the dial's and the handle's. It gets a camera of its own,
        // apart from the one that the stage has.
        dial->canvas = dial->handleCanvas = &node.Add<Canvas>();
        dial->canvas->View = &node.AddChild("dial camera").Add<Camera>();
        dial->backgroundCanvasGroup = &node.AddChild("ground").Add<CanvasGroup>();
        dial->darkInteractive = &dial->backgroundCanvasGroup->Object->Add<DarkInteractive>();
        dial->baseHandleView = &node.AddChild("handle").Add<BasicHandleView>();
        dial->baseHandleView->statsContainer = dial->baseHandleView->Object;

        AddStrip(node, *dial);
    }
};

}

MEASURE(Groups)
{
    {
        Strip scene(150, 0);
        auto evaluate = [&] { scene.dial->OnStateChange(); };
        Bench::AtMost("looking at 150 places anew, when nothing has changed", Bench::Milliseconds(evaluate), "ms", 1);
        Bench::AtMost("what that allocates", Bench::Allocations(evaluate), "times", 0);
    }
    {
        Strip scene(40, 20);
        // Calls Tick without a frame of the stage, so the limit is for the update of the cards
        // alone.
        Bench::AtMost("the cards of 20 places where people work, five times a second", Bench::Milliseconds([&] { scene.dial->Tick(); }),
                      "ms", 0.04);
    }
    {
        Strip scene(60, 0);
        // Nothing lets go again, so the finger stays down during both measurements.
        scene.stage.Press({0, 0});
        float place = 0;
        auto drag = [&](bool isMoving)
        {
            return Bench::Milliseconds(
                [&]
                {
                    // The finger goes on by 7 a call and starts again once it is beyond 3000:
                    // 2996, 3003, 0, 7. So it has moved in each call, however many are measured.
                    if (isMoving)
                        scene.stage.Move({0, place = place > 3000 ? 0 : place + 7});
                    else
                        scene.stage.Step();
                });
        };
        // The finger is down but still. Taking this off leaves the price of the movement.
        double atRest = drag(false);
        Bench::AtMost("moving a strip of 60 cards by finger", drag(true) - atRest, "ms a frame", 0.1);
    }
}
