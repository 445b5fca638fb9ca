/*
 * Measures the two dials at the sides, for labor and for foraging, with every workshop fully
 * staffed. The content is written as text and installed, and people are put to work before the
 * scene is built, so that the views load a busy island. After two seconds of running, the labor
 * dial's tick is timed, then a refresh of both dials, then whole frames. Time, memory and new
 * records are asked for separately, because a tick can be quick and still leave something behind
 * each time.
 */
#include "Measure.h"
#include "Played.h"

#include "content/records/people/Person.h"
#include "content/store/Collection.h"
#include "engine/core/Stage.h"
#include "engine/draw/Camera.h"
#include "island/forage/ForageDialView.h"
#include "island/labor/LaborDialView.h"
#include "rules/work/Hourglass.h"
#include "rules/work/Work.h"
#include "scenes/Subjects.h"
#include "scenes/island/Canvases.h"
#include "scenes/templates/Stats.h"
#include "scenes/templates/Widgets.h"
#include "ui/views/GameMember.h"

#include <fmt/format.h>

using namespace Engine;
using namespace ThornwakeIsland;
using Data::Collection;

// 60 spots, and 20 workshops with three people each.
static void Install()
{
    constexpr int Spots = 60, Workshops = 20, Each = 3;
    std::string content = "<resource id='resource_wood'><amount max='900'/></resource>";
    for (int i = 0; i < Spots; ++i)
        content +=
            fmt::format("<forage id='spot{}'><amount max='9'/><gain><itemAmount id='resource_wood' current='9'/></gain></forage>", i);
    for (int i = 0; i < Workshops * Each; ++i)
        content += fmt::format("<person id='person{}'><energy current='9' max='9'/><skill type='forage' current='2' max='9'/>"
                               "<descriptionInfo><title i18n='30200'/></descriptionInfo></person>",
                               i);
    for (int i = 0; i < Workshops; ++i)
        content += fmt::format("<labor id='shop{}' type='Resource'><itemModifier id='resource_wood'/><tier slots='{}' limit='{}'/>"
                               "<factor base='10' skill='5'/><descriptionInfo><title i18n='30600'/></descriptionInfo></labor>",
                               i, Each, Each);
    content += "<init><unlock><all id='forage'/><all id='labor'/><all id='person'/></unlock></init>";

    Bench::InstallIsland(content);
    // The workshops get their permanent work before anybody is added to them.
    for (Data::Labor* place : Collection::GetGroup<Data::Labor>("labor")) Logic::Work::AddPermanent(place);
    for (int i = 0; i < Workshops * Each; ++i)
        Logic::Work::Add(Collection::GetObject<Data::Labor>(fmt::format("shop{}", i / Each)),
                         Collection::GetObject<Data::Person>(fmt::format("person{}", i)));
}

MEASURE(Sides)
{
    // Comes before the scene is built, which may ask for templates.
    RegisterTemplates();
    Install();
    Stage stage;
    stage.Add("island",
              [](Node& root)
              {
                  Camera& camera = root.AddChild("camera").Add<Camera>();
                  IslandScreen::AddSides(root, {.Main = &camera, .Map = nullptr, .Build = nullptr});
              });
    LaborDialView& labor = *GameMember::Find<LaborDialView>();
    ForageDialView& forage = *GameMember::Find<ForageDialView>();
    labor.Init(), forage.Init();
    labor.Load(), forage.Load();
    stage.Run(2);

    auto tick = [&] { labor.Tick(); };
    Bench::AtMost("20 workshops drawn anew, five times a second", Bench::Milliseconds(tick), "ms", 0.15);
    Bench::AtMost("how often that asks for memory", Bench::Allocations(tick), "times", 0);
    // Counted anew after the timed ticks, so that the difference belongs to the single tick below.
    size_t records = Engine::RecordHeap::Current().Count();
    tick();
    Bench::AtMost("how many records it makes", double(Engine::RecordHeap::Current().Count() - records), "", 0);

    auto refresh = [&]
    {
        // Both dials are refreshed before either has its late frame, and each late frame is
        // counted with its refresh.
        labor.Refresh(), forage.Refresh();
        labor.OnLateFrame(), forage.OnLateFrame();
    };
    Bench::AtMost("both dials looked at anew", Bench::Milliseconds(refresh), "ms", 0.6);
    Bench::AtMost("a frame with both of them", Bench::Milliseconds([&] { stage.Step(); }), "ms", 0.8);
    // The seconds come round within a minute, so 60 is enough to meet the 4 from wherever the
    // clock stands. The frames that follow then begin at a known point between two changes of
    // caption, and a change can't fall among them by chance.
    stage.RunUntil([] { return Data::Hourglass::ProjectedNow().Second() == 4; }, 60);
    stage.Run(0.25); // the captions have changed, and stay for almost two seconds
    Bench::AtMost("how often it asks for memory", Bench::Allocations([&] { stage.Step(); }), "times", 0);
}
