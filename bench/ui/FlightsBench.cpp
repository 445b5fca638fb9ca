/*
 * Measures what flying icons and a leaving card cost, in allocations and in time a frame. One
 * stage with two nodes, which serve as start and goal, is used for everything, so the order of the
 * steps counts: the icons must have landed before the card's effect is measured.
 */
#include "Measure.h"

#include "engine/core/Stage.h"
#include "engine/draw/Image.h"
#include "scenes/templates/Effects.h"
#include "ui/effects/EffectsView.h"
#include "ui/effects/GenieEffect.h"
#include "ui/motion/AnimationSequence.h"

using namespace Engine;
using namespace ThornwakeIsland;

MEASURE(Flights)
{
    Stage stage;
    Node *from = nullptr, *to = nullptr;
    stage.Add("root",
              [&](Node& root)
              {
                  AddEffects(root);
                  from = &root.AddChild("from");
                  to = &root.AddChild("to");
                  to->SetPosition({100, 200});
              });
    stage.Step();
    // The price of a frame with nothing in the air, taken off below so that only the icons count.
    double atRest = Bench::Milliseconds([&] { stage.Step(); });

    FlyingIcon icon("");
    icon.Picture = Sprites::Get("icons_wood");
    auto fly = [&]
    {
        AnimationSequence::AnimateIcon(to, icon, from, to, 50, 0.5f, 0, true);
        stage.Run(7);
    };
    // Once unmeasured, so that the measured flight can reuse what the first one made.
    fly();
    Bench::AtMost("a flight of 50 icons, from the first to the last", Bench::Allocations(fly), "allocations", 0);

    // All of them in the air, at all times.
    auto frame = [&]
    {
        AnimationSequence::AnimateIconNoQueue(icon, from, to, 1, 0, true);
        stage.Step();
    };
    // Each frame sends one icon off, so their number grows until as many land as start. These
    // frames get there before time is taken.
    for (int i = 0; i < 300; ++i) frame();
    Bench::AtMost("a frame with 50 icons in the air", Bench::Milliseconds(frame) - atRest, "ms", 0.1);

    // A card that goes leaves a picture of itself. The next one uses the same memory.
    from->SetSize({80, 100});
    from->Add<Image>();
    auto leave = [&]
    {
        EffectsView::GenieEffect(from)->Animate({1, 1});
        stage.Run(0.5);
    };
    stage.Run(5); // the icons have landed
    Bench::AtMost("a card that is sucked into a point, the second time", Bench::Allocations(leave), "allocations", 0);
}
