/*
 * Measures the step of labour that is taken each second, and the payment for time away. One class
 * sets up the island, owns the clock that the game reads, and checks once that all the work is
 * really done. The clock moves only when that class moves it, so results don't depend on how fast
 * the bench runs. The first measure takes single seconds. The second compares a year away with an
 * hour, which should cost nearly the same, because people run out of work equally soon in both.
 */
#include "Measure.h"
#include "Played.h"

#include "content/records/Assignment.h"
#include "content/records/game/World.h"
#include "content/records/items/Item.h"
#include "content/records/people/Person.h"
#include "content/records/places/Labor.h"
#include "content/store/Collection.h"
#include "engine/core/Random.h"
#include "engine/device/Clocks.h"
#include "rules/installation/Installation.h"
#include "rules/managers/LaborManager.h"
#include "save/SaveLoad.h"

#include <fmt/format.h>
#include <stdexcept>

// What labour costs: the step that the game takes every second, and the one at its start for the time away.
namespace ThornwakeIsland
{

using Data::Collection;

using Data::Installation;

namespace
{

// Six workshops with four people each. Everybody has 50 wants, and none comes true.
class Labourers
{
public:
    Labourers()
    {
        // Set before the installation, so that everything in it already sees this clock. The
        // source holds a pointer to this object, which therefore has to stay where it is.
        Engine::Clocks::SetUtcSource([this] { return now; });
        Bench::InstallIsland(Content());
        for (Data::Labor* workshop : Collection::GetGroup<Data::Labor>("labor")) Logic::Work::AddPermanent(workshop);
        std::vector<Data::Labor*> workshops = Collection::GetGroup<Data::Labor>("labor");
        std::vector<Data::Person*> people = Collection::GetGroup<Data::Person>("person");
        // Handed out in turn over the six workshops, so that positions 0 and 6 of the list both go
        // to the first.
        for (size_t i = 0; i < people.size(); ++i) manager.Assign(workshops[i % workshops.size()], people[i]);
        manager.PayTimeAway();
        Verify();
    }
    ~Labourers()
    {
        // The clock goes last, so that the installation can still read it. It must not stay set,
        // since it points into this object.
        Installation::Init();
        Engine::Clocks::SetUtcSource(nullptr);
    }

    void Second()
    {
        // The time moves first, so that the tick finds a full second to work through.
        now = now + TimeSpan::FromSeconds(1);
        Logic::Work::Tick();
    }

    // When the player left, people had half an hour of work before them.
    void ComeBackAfter(TimeSpan away)
    {
        for (Data::Assignment* work : Collection::Assignments())
            for (auto& [person, since] : work->TimeStamps) since = now - away - TimeSpan::FromHours(7.5);
        Collection::World()->LaborTracking->Start = now - away;
        manager.PayTimeAway();
        manager.OnComplete();
    }

private:
    // All wants are asked, each draws a number, and everybody produces.
    void Verify()
    {
        auto& chance = Engine::Random::Shared();
        chance.Seed(7);
        // Skips the 1,200 numbers that 24 people with 50 wants should use, so that the following
        // one is known. After the same seed and one second of play, that number must come next. A
        // want left out, or one that draws twice, would shift it.
        for (int i = 0; i < 24 * 50; ++i) chance.Value();
        float next = chance.Value();
        chance.Seed(7);
        Second();
        if (chance.Value() != next) throw std::logic_error("not every want was asked");
        // Each workshop makes its own ware, so an empty stock points to the workshop where nothing
        // was produced.
        for (int i = 0; i < 6; ++i)
            if (Collection::GetObject<Data::Item>(fmt::format("ware_{}", i))->Amount->Current() <= 0)
                throw std::logic_error("somebody doesn't work");
    }

    static std::string Content()
    {
        // Each line has a part that fails. The chance alone would succeed about half the time, but
        // the house beside it is not among the things unlocked at the start. A want that came true
        // would unlock a house and change the rounds after it.
        static constexpr const char* Checks[] = {
            R"(<locationBuilt><one id="house_{0}"/></locationBuilt>)",
            R"(<locationProgress more="0.4"><one id="house_{0}"/></locationProgress>)",
            R"(<chance less="0.5"/><unlocked><one id="house_{0}"/></unlocked>)",
            R"(<itemAmount item="stone_{0}" max="5"/><locked><one id="house_{0}"/></locked>)",
            R"(<personTogether><one id="person_{0}"/><one id="nobody"/></personTogether><locationBuilt><one id="house_{0}"/></locationBuilt>)",
        };
        std::string content;
        for (int i = 0; i < 50; ++i)
            content +=
                fmt::format("<resource id='stone_{0}'><amount max='99'/></resource><build id='house_{0}'><amount max='9'/></build>", i);
        content += "<person id='nobody'/>";
        for (int i = 0; i < 24; ++i)
            content +=
                fmt::format("<person id='person_{}'><energy max='9' current='9'/><skill type='forage' current='5' max='9'/></person>", i);
        for (int i = 0; i < 6; ++i)
            content +=
                fmt::format("<resource id='ware_{0}'><amount max='999999'/></resource>"
                            "<labor id='labor_{0}'><itemModifier id='ware_{0}'/><tier slots='4'/><factor base='80' skill='40'/></labor>",
                            i);
        for (int i = 0; i < 24 * 50; ++i)
            content += fmt::format("<want id='want_{0}' count='infinite'><trigger><one id='person_{1}'/></trigger><check>{2}</check>"
                                   "<gain><unlock><one id='house_1'/></unlock></gain></want>",
                                   i, i % 24, fmt::format(fmt::runtime(Checks[i % std::size(Checks)]), i % 50));
        // The lock follows the unlocking of all people, so that "nobody" ends up locked.
        return content + "<init><unlock><all id='person'/><all id='labor'/></unlock><lock><one id='nobody'/></lock></init>";
    }

    DateTime now{638'000'000'000'000'000};
    Logic::LaborManager manager;
};

}

MEASURE(Labour)
{
    Labourers labourers;
    auto second = [&] { labourers.Second(); };
    Bench::AtMost("a second of play, 24 people with 50 wants each", Bench::Milliseconds(second), "ms", 0.8);
    Bench::AtMost("  memory asked for in it", Bench::Allocations(second), "times", 0);
    // Counted after the timed rounds, so that only the one second below lies between the two
    // counts.
    size_t records = Engine::RecordHeap::Current().Count();
    second();
    Bench::AtMost("  records made in it", double(Engine::RecordHeap::Current().Count() - records), "", 0);
}

MEASURE(TimeAway)
{
    Labourers labourers;
    // A year has 8,760 times as many hours as an hour, so a payment that went through the time
    // away step by step could not stay within the limit.
    Bench::Compare(
        "paying a year away", [&] { labourers.ComeBackAfter(TimeSpan::FromDays(365)); }, "paying an hour",
        [&] { labourers.ComeBackAfter(TimeSpan::FromHours(1)); }, 1.25);
}

}
