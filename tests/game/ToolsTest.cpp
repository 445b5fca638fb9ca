#include "engine/core/Log.h"
#include "engine/core/Stage.h"
#include "engine/input/Slider.h"
#include "engine/letters/Label.h"
#include "game/tools/Debugger.h"
#include "game/tools/GetMarbleDev.h"
#include "game/tools/ResourceTester.h"
#include "game/tools/TimeSkip.h"
#include "rules/work/Hourglass.h"
#include "support/Island.h"

using namespace ThornwakeIsland;
using namespace Engine;
namespace Hourglass = Data::Hourglass;

TEST_F(Island, DevelopersMoveTheClockByAShare)
{
    Start(Compile(""));
    Stage stage;
    TimeSkip* time = nullptr;
    stage.Add("tools",
              [&](Node& root)
              {
                  time = &root.Add<TimeSkip>();
                  time->slider = &root.AddChild("bar").Add<Slider>();
              });
    time->SetEnabled(false); // it has nowhere to write the time
    struct Case
    {
        void (TimeSkip::*Skip)();
        float Share;
        TimeSpan Moved;
    };
    for (const Case& c :
         {Case{&TimeSkip::SkipDay, 0.5f, TimeSpan::FromHours(12)}, Case{&TimeSkip::SkipHour, 0.5f, TimeSpan::FromMinutes(30)},
          Case{&TimeSkip::SkipMinute, 0.99f, TimeSpan::FromSeconds(59)},
          Case{&TimeSkip::SkipSecond, 0.25f, TimeSpan::FromMilliseconds(250)}})
    {
        time->slider->SetValue(c.Share);
        DateTime before = Hourglass::ProjectedNow();
        (time->*c.Skip)();
        EXPECT_EQ(Hourglass::ProjectedNow() - before, c.Moved) << c.Moved.TotalSeconds();
    }
}

TEST_F(Island, DevelopersFillAndEmptyTheStore)
{
    Start(Compile("<part id='part_damsel_marble'><amount current='10' max='5000'/></part>"));
    GetMarbleDev::GainMarble();
    EXPECT_EQ(Describe("part_damsel_marble"), "part_damsel_marble open 1020/5000");
    ResourceTester::Fill("food");
    EXPECT_EQ(Describe("food"), "food open 100/100");
    ResourceTester::EmptyAll();
    EXPECT_EQ(Describe("food"), "food open 0/100");
}

TEST_F(Island, DevelopersReadTheNewestLinesOfTheLog)
{
    Stage stage;
    Debugger* log = nullptr;
    stage.Add("log",
              [&](Node& root)
              {
                  log = &root.Add<Debugger>();
                  log->go = &root.AddChild("card");
                  log->text = &log->go->Add<Label>();
                  log->go->SetSize({248, 209});
              });
    for (int i = 0; i < 24; ++i) Log::Info("a line that is longer than the card is wide, as many of them are: " + std::to_string(i));
    log->SetVisible(true);
    EXPECT_TRUE(log->text->Fits());
    EXPECT_TRUE(log->text->Content().ends_with(": 23"));
}
