#include "Measure.h"

#include "engine/core/Stage.h"
#include "engine/draw/Screen.h"
#include "engine/draw/driver/Drawing.h"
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
    Bench::AtMost("a frame of the demonstration, without the driver", Bench::Milliseconds([&] { stage.Step(); }), "ms", 2);
    Bench::AtMost("memory that it asks for", Bench::Allocations([&] { stage.Step(); }), "times", 0);
    Bench::AtMost("its draw calls", double(shown.Batches().size() + shown.Masks().size()), "calls", 39);
}
