#include "Measure.h"

#include "content/records/Amount.h"
#include "content/records/Assignment.h"
#include "content/records/items/Item.h"
#include "content/records/people/Person.h"
#include "content/records/places/Labor.h"
#include "content/store/Collection.h"
#include "engine/core/Stage.h"
#include "engine/device/Clocks.h"
#include "rules/language/Gain.h"
#include "rules/work/Work.h"
#include "scenes/Register.h"
#include "shell/game/Game.h"

#include <fmt/format.h>
#include <malloc.h>
#include <stdexcept>

// What the whole island costs while it is looked at, played, and left alone.
namespace ThornwakeIsland
{

using namespace Engine;
using Data::Collection;

static void Start(Stage& stage)
{
    static bool once = (RegisterScenes(), true);
    Bench::Keep(once);
    Screen::SetWindow({720, 1280});
    stage.Load("Loader");
    if (!stage.RunUntil([] { return Game::IsReady(); }, 10)) throw std::runtime_error("the game doesn't begin");
    stage.Run(5);
}

// Everybody labours whom the workshops can take; no wish of theirs comes true.
static void PutToWork(int people)
{
    Logic::Gain::Parse("<gain><unlock><all id='labor'/></unlock></gain>", nullptr);
    std::vector<Data::Labor*> workshops = Collection::GetGroup<Data::Labor>("labor");
    std::erase_if(workshops, [](const Data::Labor* workshop) { return workshop->Type != Data::LaborType::Resource; });
    for (Data::Labor* workshop : workshops) Logic::Work::AddPermanent(workshop);
    const auto* model = Collection::GetObject<Data::Person>("person_robert");
    for (int i = 0; i < people; ++i)
    {
        auto* person = New<Data::Person>(*model);
        person->Id = fmt::format("person_{}", i);
        Collection::AddObject(person);
        Logic::Work::Add(workshops[size_t(i) % workshops.size()], person);
    }
}

static float Wood()
{
    return Collection::GetObject<Data::Item>("resource_wood")->Amount->RawCurrent;
}

static double Megabytes()
{
    return double(mallinfo2().uordblks) / (1 << 20);
}

MEASURE(Island)
{
    Stage stage;
    Start(stage);
    auto frame = [&] { stage.Step(); };
    Bench::AtMost("a frame of the island at rest", Bench::Milliseconds(frame), "ms", 2);
    Bench::AtMost("memory that such a frame asks for", Bench::Allocations(frame), "times", 0);

    double before = Megabytes();
    for (int quarters = 24 * 3600 * 4; quarters > 0; --quarters) stage.Step(0.25);
    Bench::AtMost("what a day at rest leaves behind", Megabytes() - before, "MB", 0.1);

    PutToWork(30);
    stage.Run(5);
    DateTime utc = Clocks::UtcNow();
    auto second = [&]
    {
        stage.SetUtc(utc = utc + TimeSpan::FromSeconds(1));
        Logic::Work::Tick();
    };
    float stock = Wood();
    second();
    if (Wood() <= stock) throw std::logic_error("nobody works");
    Bench::AtMost("the second's step with 30 people at work", Bench::Milliseconds(second), "ms", 1);
}

}
