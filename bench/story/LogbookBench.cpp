#include "Measure.h"
#include "Played.h"

#include "engine/core/Stage.h"
#include "engine/core/tweens/Tweens.h"
#include "scenes/Register.h"
#include "story/StoryPage.h"
#include "story/logbook/LogbookView.h"

// A full logbook opens within one frame, also on a phone.
namespace ThornwakeIsland
{

using namespace Engine;

MEASURE(LogbookOpens)
{
    RegisterScenes();
    Stage stage;
    stage.Load("stories");
    LogbookView& logbook = *LogbookView::instance;
    StoryPage page;
    for (int i = 0; i < 29; ++i)
    {
        StoryBlock& block = page.Blocks.emplace_back();
        block.hasText = true;
        while (block.text.size() < 200) block.text += "Bubble " + std::to_string(i) + " says so. ";
    }
    auto finish = [&] { Tweens::Complete(logbook.Object); };
    auto open = [&]
    {
        logbook.Unload();
        logbook.AddPage(page);
        logbook.Show();
        stage.Step();
    };
    Bench::AtMost("opening the logbook with 30 new bubbles", Bench::Milliseconds(open), "ms", 10);
    finish();
    stage.Run(15);
    Bench::AtMost("a frame of it at rest", Bench::Milliseconds([&] { stage.Step(); }), "ms", 1.2);
    Bench::AtMost("how often it is drawn in a second of reading", Bench::PicturesOfASecond(stage), "times", 0);
    auto again = [&]
    {
        logbook.Hide();
        finish();
        logbook.Show();
        finish();
    };
    Bench::AtMost("closing it and opening it again", Bench::Milliseconds(again), "ms", 1);
}

}
