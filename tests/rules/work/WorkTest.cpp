#include "rules/work/Work.h"

#include "content/records/game/World.h"
#include "content/records/items/Item.h"
#include "content/records/people/Person.h"
#include "content/records/places/Labor.h"
#include "content/store/Collection.h"
#include "rules/helpers/DurationExtension.h"
#include "rules/helpers/LocationExtension.h"
#include "rules/helpers/LockExtension.h"
#include "rules/work/Hourglass.h"
#include "support/Island.h"

namespace ThornwakeIsland
{

using Data::Collection;
using Data::Hourglass::ProjectedNow;
using namespace Logic;

class WorkEngine : public Island
{
protected:
    WorkEngine()
    {
        Start(Compile(R"(
            <person id='adam'><skill type='forage' current='10' max='99'/></person><person id='eve'><skill type='forage' current='20' max='99'/></person>
            <forage id='palm'><amount max='9'/><duration hours='1'/><cost><itemAmount id='wood' max='2'/></cost></forage>
            <forage id='chest'><gain><itemAmount id='spade' current='1'/></gain></forage><tool id='spade'/>
            <labor id='mill'><itemModifier id='wood'/><factor base='2' skill='0.5'/></labor>
            <init><itemModifier id='wood' current='5'/><unlock><one id='palm'/><one id='chest'/><one id='mill'/><all id='person'/></unlock></init>)"));
        Work::OnAssignmentComplete.Add(&listener, [this](Data::Assignment* work) { told += "done:" + work->Location->Id.Value() + " "; });
        Work::OnPeopleRemove.Add(&listener, [this](const Work::People& people) { told += "home:" + std::to_string(people.size()) + " "; });
    }

    static Data::Person* Person(const char* id) { return Collection::GetObject<Data::Person>(id); }
    static Data::Location* Place(const char* id) { return Collection::GetObject<Data::Location>(id); }

    // Lets a time pass, and answers what was told at the tick behind it.
    std::string After(double minutes)
    {
        told.clear();
        Wait(TimeSpan::FromMinutes(minutes));
        Work::Tick();
        return told;
    }

    std::string told;
    Engine::Trackable listener;
};

TEST_F(WorkEngine, EndsTimedWorkOnce)
{
    Work::Add(Place("palm"), Person("adam"));
    EXPECT_EQ(Describe("wood"), "wood open 3/100") << "the price is paid at once";
    EXPECT_EQ(After(100), "") << "nobody sent them yet";
    Work::SendAll();
    EXPECT_EQ(After(59), "");
    Work::SendAll();
    EXPECT_TRUE(Work::Verify(Person("adam")));
    EXPECT_EQ(After(1), "done:palm home:1 ");
    EXPECT_EQ(After(60), "");
    EXPECT_EQ(Person("adam")->Assignment, nullptr);
    EXPECT_EQ(Place("palm")->Assignment, nullptr);
}

TEST_F(WorkEngine, KeepsWhatWasDoneWhenWorkGetsFaster)
{
    Work::Add(Place("palm"), Person("adam"));
    Work::SendAll();
    After(30);
    auto* engine = Collection::World()->SteamEngineGems = New<Data::TimedEffect>();
    engine->EffectStart = ProjectedNow();
    engine->EffectEnd = ProjectedNow() + TimeSpan::FromHours(1);
    After(0);
    EXPECT_EQ(DurationExtension::ProjectedCountdown(Place("palm")), TimeSpan::FromSeconds(30))
        << "half of the minute that is left of an hour";
    EXPECT_EQ(After(0.5), "done:palm home:1 ");
}

TEST_F(WorkEngine, NeverTakesLongerThanAllOfIt)
{
    Work::Add(Place("palm"), Person("adam"));
    Work::SendAll();
    Data::Hourglass::AddOffset(TimeSpan::FromHours(-24 * 365)); // the device's clock was set back
    EXPECT_EQ(DurationExtension::ProjectedCountdown(Place("palm")), TimeSpan::FromHours(1)) << "its price goes by that";
}

TEST_F(WorkEngine, IsRushedOrCalledOff)
{
    Work::Add(Place("palm"), Person("adam"));
    Work::SendAll();
    Work::Rush(Place("palm"));
    EXPECT_EQ(After(0), "done:palm home:1 ");

    Work::Add(Place("palm"), Person("adam"));
    Work::Add(Place("chest"), Person("eve"));
    LockExtension::Lock(Place("palm"));
    Work::SendAll();
    EXPECT_EQ(After(0.1), "done:chest home:1 home:1 ") << "a closed place gives nothing";
}

TEST_F(WorkEngine, TellsWhatTheGameHasFromNowOnAndNoLonger)
{
    std::string list;
    auto note = [&](const char* sign)
    { return [&list, sign](Data::Assignment* work) { list += sign + (work->Location ? work->Location->Id.Value() : "mill") + " "; }; };
    Work::OnAssignmentAdd.Add(&listener, note("+"));
    Work::OnAssignmentRemove.Add(&listener, note("-"));

    Work::Add(Place("palm"), Person("adam"));
    Work::Add(Place("palm"), Person("eve"));
    Work::AddPermanent(Place("mill"));
    Data::Assignment* work = Place("palm")->Assignment;
    Work::Remove(work);
    Work::RemovePermanent(Place("mill"));
    EXPECT_EQ(std::exchange(list, ""), "+palm +mill -palm -mill ");

    Work::Add(work, true);
    Work::Add(work);
    EXPECT_EQ(list, "+palm ");
    EXPECT_EQ(work->State, Data::AssignmentState::Working);
}

TEST_F(WorkEngine, LetsEverythingElseGoOnWhenWorkTakesOtherWorkAway)
{
    Work::Add(Place("chest"), Person("adam"));
    Work::Add(Place("palm"), Person("eve"));
    Work::SendAll();
    Work::OnAssignmentComplete.Add(&listener,
                                   []
                                   {
                                       Work::Cancel(Place("chest"));
                                       throw std::runtime_error("no luck");
                                   });
    EXPECT_EQ(After(60), "done:palm home:1 home:1 ");
    EXPECT_TRUE(Collection::Assignments().IsEmpty());
}

TEST_F(WorkEngine, ProducesAlsoForWhoeverCameBeforeThePlaceWasReady)
{
    Work::Add(Place("mill"), Person("adam"));
    EXPECT_EQ(After(60), "");
    Work::AddPermanent(Place("mill"));
    EXPECT_EQ(Place("mill")->Assignment->Start, ProjectedNow()) << "from now on";
    EXPECT_EQ(After(60), "done:mill ");
}

TEST_F(WorkEngine, ProducesByTheHour)
{
    auto* mill = Collection::GetObject<Data::Labor>("mill");
    Work::AddPermanent(mill);
    DateTime start = ProjectedNow();
    auto made = [&](double from, double to)
    { return LocationExtension::Production(mill, start + TimeSpan::FromHours(from), start + TimeSpan::FromHours(to)).Current; };
    EXPECT_EQ(made(0, 2), 0);
    Work::Add(mill, Person("adam"));
    Work::Add(mill, Person("eve"));
    EXPECT_EQ(LocationExtension::Calculate(mill, start)->Current, 17);
    EXPECT_FLOAT_EQ(made(0, 2), 34);
    EXPECT_FLOAT_EQ(made(0, 24 * 365), 8 * 17) << "they stop after eight hours";
    EXPECT_EQ(made(2, 1), 0);
    auto* bottle = Collection::World()->BottleEffect = New<Data::TimedEffect>();
    bottle->EffectStart = start + TimeSpan::FromHours(1);
    bottle->EffectEnd = start + TimeSpan::FromHours(100);
    EXPECT_FLOAT_EQ(made(0, 2), 17 + 34);

    EXPECT_EQ(After(9 * 60), "done:mill ");
    EXPECT_GT(LocationExtension::Calculate(mill, ProjectedNow())->Current, 0) << "while somebody plays they go on";
    told.clear();
    Work::RemovePermanent(mill);
    EXPECT_EQ(told, "home:2 ");
    EXPECT_EQ(Person("adam")->Assignment, nullptr);
}

}
