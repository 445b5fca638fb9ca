/*
 * Measures the demonstration scene three ways: stepped without a driver, drawn through a window's
 * graphics driver, and drawn by the processor with two kinds of shaders. Each lets the scene run
 * for a while before measuring. The driver is put in only after that, so the first picture it has
 * to make falls into the measurement or into a round that isn't counted.
 */
#include "Measure.h"

#include "engine/core/Stage.h"
#include "engine/device/Window.h"
#include "engine/draw/Screen.h"
#include "engine/draw/driver/Drawing.h"
#include "engine/draw/driver/GlDrawer.h"
#include "engine/draw/driver/RenderTexture.h"
#include "scenes/Register.h"

#include <GLES3/gl3.h>
#include <ctime>
#include <stdexcept>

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
    // Masks count as draw calls, just as batches do.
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
    // Set after the scene has run, so nothing has been drawn with this driver when the first
    // picture is measured.
    drawing.Use(std::make_unique<GlDrawer>());
    // Once, because a second run would find everything unpacked.
    Bench::AtMost("the first picture, with all that is unpacked for it", Bench::Once([&] { stage.Step(); }), "ms", 1000);
    auto draw = [&]
    {
        // Asked for before each step, so that every measured run draws, even if nothing has moved.
        drawing.ShowAnew();
        stage.Step();
    };
    Bench::AtMost("a frame that is drawn", Bench::Milliseconds(draw), "ms", 2.5);
    drawing.Use(nullptr); // before its context goes
}

// Without a graphics card the processor draws, with several threads. A picture should take it much less time than with the shaders
// that cards have.
MEASURE(NoGraphicsCard)
{
    ThornwakeIsland::RegisterScenes();
    Stage stage;
    Screen::SetWindow({720, 1280});
    stage.Load("demo");
    stage.Run(5);
    Drawing& drawing = Drawing::Current();
    drawing.Use(GlDrawer::WithoutWindow());
    if (!drawing.Driver()) throw std::runtime_error("there is no driver");
    // Leaves without printing a figure, so the result of the whole run stays as it was.
    if (!GlDrawer::IsProcessor) return; // nothing to measure here

    RenderTexture screen(720, 1280);
    auto draw = [&](bool byProcessor)
    {
        GlDrawer::IsProcessor = byProcessor;
        drawing.ShowAnew();
        stage.Step();
        // Begins after the step, so only the drawing is counted. The clock in Measure.cpp sees one
        // thread and would miss the others that draw.
        const std::clock_t start = std::clock(); // of all threads
        for (int times = 0; times < 5; ++times) drawing.Driver()->Draw(drawing.Shown(), screen, nullptr);
        // Waits until all five pictures are finished. Otherwise part of their work could fall into
        // the next measurement.
        glFinish();
        return double(std::clock() - start);
    };
    // The order matters at the end of each pair: the flag is left true, as it was found.
    draw(false), draw(true); // which makes the shaders
    double asCards = 0, asItself = 0;
    // Both ways take turns, so that a busy spell of the machine meets both.
    for (int rounds = 0; rounds < 20; ++rounds) asCards += draw(false), asItself += draw(true);
    // The unit of the clock cancels out: 300 ticks against 400 give 0.75, which is just ok.
    Bench::AtMost("a picture by the processor, compared with cards' shaders", asItself / asCards, "times", 0.75);
}
