#include "Measure.h"

#include "engine/core/Stage.h"
#include "engine/device/Window.h"
#include "engine/draw/Screen.h"
#include "engine/draw/driver/Drawing.h"
#include "engine/draw/driver/GlDrawer.h"
#include "scenes/Register.h"

using namespace Engine;

MEASURE(Drawing)
{
    ThornwakeIsland::RegisterScenes();
    Stage stage;
    Screen::SetWindow({720, 1280});
    stage.Load("demo");
    stage.Run(5);
    const DrawList& shown = Drawing::Current().Shown();
    Bench::AtMost("a frame of the demonstration, without the driver", Bench::Milliseconds([&] { stage.Step(); }), "ms", 0.2);
    Bench::AtMost("memory that it asks for", Bench::Allocations([&] { stage.Step(); }), "times", 0);
    Bench::AtMost("its draw calls", double(shown.Batches().size() + shown.Masks().size()), "calls", 20);
}

// With the graphics driver, and the processor's share of it.
MEASURE(Driver)
{
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    ThornwakeIsland::RegisterScenes();
    Stage stage;
    Window window("bench", {720, 1280});
    stage.Load("demo");
    stage.Run(5);
    Drawing& drawing = Drawing::Current();
    drawing.Use(std::make_unique<GlDrawer>());
    Bench::AtMost("the first picture, with all that is unpacked for it", Bench::Once([&] { stage.Step(); }), "ms", 1000);
    auto draw = [&]
    {
        drawing.ShowAnew();
        stage.Step();
    };
    Bench::AtMost("a frame that is drawn", Bench::Milliseconds(draw), "ms", 2.5);
    drawing.Use(nullptr); // before its context goes
}
