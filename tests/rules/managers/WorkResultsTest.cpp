#include "content/records/game/World.h"
#include "content/records/items/Item.h"
#include "content/records/people/Mech.h"
#include "content/records/places/Build.h"
#include "content/records/places/Explore.h"
#include "content/records/places/Forage.h"
#include "content/records/places/Labor.h"
#include "content/records/places/Rehab.h"
#include "content/records/recipes/Story.h"
#include "content/records/recipes/Want.h"
#include "content/store/Collection.h"
#include "engine/core/Event.h"
#include "engine/core/Log.h"
#include "rules/Show.h"
#include "rules/helpers/ItemExtension.h"
#include "rules/helpers/LocationExtension.h"
#include "rules/helpers/PersonExtension.h"
#include "rules/people/PersonHelper.h"
#include "rules/wants/Wants.h"
#include "support/Castaways.h"

#include <fmt/format.h>

namespace ThornwakeIsland
{

using namespace Logic;
using Data::Collection;

// A small island where all work takes a minute.
class WorkResults : public Castaways
{
protected:
    WorkResults() { Open(Compile(Content())); }

    static std::string Content(const std::string& wants = "")
    {
        return R"(
            <tool id='spade'><skillModifier type='forage' current='2'/></tool>
            <buff id='pearl'><skillModifier type='build' current='2'/><energyModifier current='5'/></buff>
            <person id='person_al'><energy max='20' current='10'/><equipment/><skill type='forage' current='2.3' max='9'/><skill type='explore' current='3' max='9'/><skill type='build' current='2.3' max='9'/></person>
            <person id='person_bea'><energy max='20' current='10'/><skill type='forage' current='4' max='9'/><skill type='explore' current='4' max='9'/><skill type='build' current='4' max='9'/></person>
            <explore id='beach'><discover><amount max='7'/><duration minutes='1'/></discover><search><duration minutes='1'/></search></explore>
            <forage id='palm'><amount max='7'/><duration minutes='1'/><gain><itemAmount id='wood' current='50'/></gain></forage>
            <forage id='spades'><gain><itemAmount id='spade' current='1'/></gain></forage>
            <forage id='pearls'><gain><itemAmount id='pearl' current='1'/></gain></forage>
            <build id='hut'><amount max='7'/><duration minutes='1'/></build>
            <labor id='mill'><itemModifier id='wood'/><tier slots='9'/><factor base='600' skill='0'/></labor>
            <labor id='tram' type='Mech'><tier slots='2'/></labor>
            <init><unlock><all id='person'/><all id='explore'/><all id='forage'/><all id='build'/><all id='labor'/></unlock></init>)" +
               wants;
    }

    // Both go there and work until they come home.
    void WorkAt(const char* place)
    {
        for (const char* name : {"al", "bea"}) ASSERT_TRUE(Send(Who(name), place)) << name << " at " << place;
        Work::SendAll();
        Tick(60);
    }

    static int Deaths() { return Collection::World()->RehabEffect->DeathCounter; }
};

TEST_F(WorkResults, AreWhatBothGetDoneTogether)
{
    WorkAt("hut");
    EXPECT_EQ(Describe("hut"), "hut open 7/7") << "3 and 4";
    WorkAt("palm");
    EXPECT_EQ(Describe("wood"), "wood open 50/100");
    EXPECT_FALSE(Send(Who("al"), "palm")) << "nothing is left there";
    WorkAt("beach");
    auto* beach = Collection::GetObject<Data::Explore>("beach");
    EXPECT_TRUE(LocationExtension::IsSearch(beach) && !LocationExtension::IsDiscover(beach));
}

TEST_F(WorkResults, ThatTheStoreCantTakeAreToldInTime)
{
    static std::string told;
    Show::WontFit = [](const std::vector<std::pair<const Data::Item*, float>>& rest)
    {
        for (auto [item, amount] : rest) told += fmt::format("{} {} ", amount, item->Id.Value());
    };
    auto* wood = Collection::GetObject<Data::Item>("wood");
    auto send = [&](const char* who, const char* place)
    {
        told.clear();
        EXPECT_TRUE(Send(Who(who), place));
        return told;
    };
    wood->Amount->RawCurrent = 80;
    auto* hut = Collection::GetObject<Data::Build>("hut");
    LocationExtension::Lock(hut);
    EXPECT_EQ(send("al", "mill"), "") << "there is nothing to spend it on";
    LocationExtension::Unlock(hut);
    EXPECT_EQ(send("al", "palm"), "30 wood ") << "of 50";
    EXPECT_EQ(send("bea", "palm"), "") << "once";
    wood->Amount->RawCurrent = 50;
    Work::SendAll();
    Tick(60);
    EXPECT_EQ(Describe("wood"), "wood open 100/100");

    wood->Amount->RawCurrent = 20;
    EXPECT_EQ(send("al", "mill"), "") << "the store isn't full soon";
    auto* mill = Collection::GetObject<Data::Labor>("mill");
    wood->Amount->RawCurrent = 100;
    for (int factor : {6, 600})
    {
        Work::Remove(mill, Who("al"));
        mill->BaseFactor = float(factor);
        EXPECT_EQ(send("al", "mill"), fmt::format("{} wood ", factor)) << "of an hour";
    }
    EXPECT_EQ(send("bea", "mill"), "") << "once";
    told.clear();
    Restart(TimeSpan::FromHours(9));
    EXPECT_EQ(told, "600 wood ") << "all that was made is lost, and so it goes on";
    Restart(TimeSpan::FromMinutes(9));
    EXPECT_EQ(told, "600 wood ") << "nothing after a short while";
    Show::WontFit = {};
}

TEST_F(WorkResults, NeedSomebodyWhoStays)
{
    auto* hut = Collection::GetObject<Data::Build>("hut");
    ASSERT_TRUE(Send(Who("al"), "hut"));
    Work::Remove(hut, Who("al"));
    Work::SendAll();
    EXPECT_FALSE(LocationExtension::IsBusyWorking(hut));
}

TEST_F(WorkResults, AreTakenFromSpotsThatHandThingsOut)
{
    ASSERT_TRUE(Send(Who("al"), "spades"));
    Tick(1);
    EXPECT_EQ(Describe("person_al"), "person_al open 10/20 4.3/9 3/9 2.3/9");
    EXPECT_EQ(Describe("spades"), "spades open unlimited") << "an empty spot stays, for the next spade";
    ASSERT_TRUE(Send(Who("al"), "pearls"));
    Tick(1);
    EXPECT_EQ(Describe("person_al"), "person_al open 15/20 4.3/9 3/9 4.3/9");
    EXPECT_EQ(Describe("pearls") + Describe("pearl"), "gonegone");
}

TEST_F(WorkResults, ComeStepByStep)
{
    Open(Compile(Content(R"(
        <want id='w1'><trigger><one id='hut'/></trigger><gain><itemModifier id='food' current='10'/></gain></want>
        <want id='w2'><trigger><one id='person_al'/></trigger><gain><itemModifier id='food' current='20'/></gain></want>)")));
    std::string log;
    Engine::Trackable listener;
    auto note = [&](const char* step)
    { return [&log, step] { log += std::string(step) + ":" + std::to_string(int(Stock("food"))) + " "; }; };
    BuildManager::OnBeforeWork.Add(&listener, note("before"));
    BuildManager::OnDuringWork.Add(&listener, note("during"));
    BuildManager::OnAfterWork.Add(&listener, note("after"));
    Work::OnPeopleRemove.Add(&listener, note("home"));
    WorkAt("hut");
    EXPECT_EQ(log, "after:30 during:30 before:30 home:30 ") << "each step ends with those inside it";
}

TEST_F(WorkResults, AreBookedUnderWhatTheyComeFrom)
{
    std::string book;
    Engine::Trackable listener;
    ItemExtension::OnChange.Add(&listener,
                                [&](const StockChange& change)
                                {
                                    book += fmt::format("{:+} {} {} {}: {}; ", change.Amount, change.Item->Id.Value(), change.Context,
                                                        change.ContextId, int(change.Type));
                                });
    WorkAt("palm");
    EXPECT_EQ(book, "+50 wood Island wood: 0; ");
    book.clear();
    WorkAt("mill");
    EXPECT_EQ(book, "+10 wood Labor mill: 0; ");
    book.clear();
    Play("<itemModifier id='wood' current='-99'/>");
    EXPECT_EQ(book, "-99 wood Island wood: 1; ") << "more than there was";
}

TEST_F(WorkResults, UseUpARobot)
{
    Data::Person* robot = PersonHelper::GenerateConsumablePerson();
    for (const char* place : {"hut", "palm", "beach"})
    {
        EXPECT_EQ(Collection::GetObject(robot->Id.View()), robot);
        for (const char* refused : {"spades", "mill", "tram"}) EXPECT_FALSE(Send(robot, refused)) << "not for somebody who will be gone";
        EXPECT_TRUE(Send(robot, place));
        Work::SendAll();
        Tick(60);
    }
    EXPECT_EQ(Collection::GetObject(robot->Id.View()), nullptr);
    EXPECT_EQ(Describe("hut"), "hut open 7/7");

    robot = PersonHelper::GenerateConsumablePerson();
    robot->Energy->RawCurrent = 0;
    PersonExtension::UseCharge(robot);
    EXPECT_EQ(Collection::GetObject(robot->Id.View()), nullptr) << "who falls doesn't get up again, and leaves nothing behind";
}

TEST_F(WorkResults, GoToTheStoriesOfAPlace)
{
    auto* story = New<Data::Story>();
    story->Id = "tale";
    LocationExtension::AddStory(Collection::GetObject<Data::Location>("beach"), story);
    WorkAt("beach");
    EXPECT_EQ(Collection::GetStories(), std::vector{story}) << "it is to be told";
    EXPECT_EQ(story->People, (List{Who("al"), Who("bea")}));
    EXPECT_EQ(Describe("beach"), "beach open 0/7") << "nobody got to exploring";
}

TEST_F(WorkResults, ComeAlsoWhereAStoryHasComeMeanwhile)
{
    Open(Compile(Content(R"(
        <want id='w1'><trigger><one id='beach'/></trigger><check><locationExplored><one id='beach'/></locationExplored></check>
            <gain><itemModifier id='food' current='10'/></gain></want>)")));
    auto* beach = Collection::GetObject<Data::Explore>("beach");
    for (const char* name : {"al", "bea"}) ASSERT_TRUE(Send(Who(name), "beach"));
    Work::SendAll();
    auto* story = New<Data::Story>();
    story->Id = "letter";
    LocationExtension::AddStory(beach, story);
    Tick(60);
    EXPECT_TRUE(LocationExtension::IsFound(beach));
    EXPECT_EQ(Stock("food"), 10) << "nobody would go there again for what its wants bring";
    EXPECT_TRUE(beach->Stories.Contains(story) && !Collection::GameData()->Stories.Get("letter"));
    ASSERT_TRUE(Send(Who("al"), "beach"));
    Work::SendAll();
    Tick(1);
    EXPECT_TRUE(Collection::GameData()->Stories.Get("letter")) << "for whoever comes next";
}

TEST_F(WorkResults, HoldNobodyBackWhoFalls)
{
    for (const char* place : {"hut", "palm", "beach", "mill"})
    {
        Open(Compile(Content(std::string("<want id='fall'><trigger><one id='") + place +
                             "'/></trigger><gain><energyModifier current='-99'><one id='person_al'/></energyModifier></gain></want>")));
        WorkAt(place);
        EXPECT_EQ(Deaths(), 1) << place;
        EXPECT_EQ(Whereabouts(), std::string("al>person_al_rehab bea") + (place == std::string("mill") ? ">mill " : " "));
        Who("al")->IsNew = true;
        Collection::TryNotifyChange(Who("al"));
        EXPECT_EQ(Deaths(), 1) << "who heals already doesn't fall again";
        PlayFor(59, 30);
        EXPECT_EQ(Whereabouts().substr(0, 18), "al>person_al_rehab") << place;
        PlayFor(1, 30);
        EXPECT_EQ(Describe("person_al"), "person_al open 17/20 2.3/9 3/9 2.3/9") << place;
        EXPECT_TRUE(Collection::GetObject("person_al_rehab")->Lock->State);
    }
}

TEST_F(WorkResults, HealLongerEachTime)
{
    auto* bed = Collection::GetObject<Data::Rehab>("person_al_rehab");
    Collection::World()->PermanentTimerReduction->Enabled = true; // makes work shorter, and nobody well
    for (int hours : {1, 2, 3, 4, 5, 6, 7, 8, 8})
    {
        Play("<energyModifier current='-99'><one id='person_al'/></energyModifier>");
        EXPECT_EQ(bed->Assignment->End - bed->Assignment->Start, TimeSpan::FromHours(hours));
        RehabManager::Rush({bed});
        Tick(1);
    }
    Play("<energyModifier current='-99'><one id='person_al'/></energyModifier>");
    for (int ads = 0; ads < 3; ++ads) RehabManager::ReduceHealTime({bed});
    EXPECT_NE(bed->Assignment, nullptr) << "two hours each";
    RehabManager::ReduceHealTime({bed});
    EXPECT_EQ(bed->Assignment, nullptr);
}

TEST_F(WorkResults, LeaveNobodyLyingWhoFallsAgainWhenHealed)
{
    Open(Compile(Content("<want id='w' count='infinite'><trigger><one id='person_al'/></trigger>"
                         "<gain><energyModifier current='-99'><one id='person_al'/></energyModifier></gain></want>")));
    Play("<energyModifier current='-99'><one id='person_al'/></energyModifier>");
    for (int hours : {1, 2, 3})
    {
        Tick(hours * 3600);
        EXPECT_EQ(Whereabouts(), "al>person_al_rehab bea ");
        EXPECT_EQ(Deaths(), hours + 1);
    }

    Work::Remove(Who("al")->Assignment); // hurt, and at no place
    Restart();
    EXPECT_EQ(Whereabouts(), "al>person_al_rehab bea ");
}

TEST_F(WorkResults, CountAFallOnce)
{
    struct Case
    {
        const char* What;
        const char* Who;
        const char* Then; // after forty minutes in bed
        const char* Where;
        const char* Later; // when the hour is over
    };
    for (const Case& c : {
             Case{"replaced", "person_al", "<upgrade from='person_al' to='person_bo'/>", "bo>person_al_rehab ", "bo "},
             Case{"a mech that is replaced", "person_crab", "<upgrade from='person_crab' to='person_lobster'/>",
                  "al lobster>person_crab_rehab ", "al lobster "},
             Case{"away and back", "person_al", "<lock><one id='person_al'/></lock><unlock><one id='person_al'/></unlock>",
                  "al>person_al_rehab ", "al>person_al_rehab "},
             Case{"back with new energy", "person_al",
                  "<lock><one id='person_al'/></lock><energyModifier current='5'><one id='person_al'/></energyModifier>"
                  "<unlock><one id='person_al'/></unlock>",
                  "al ", "al "},
         })
    {
        Open(Compile(R"(
            <hat id='straw'><skillModifier type='explore' current='2'/></hat>
            <person id='person_al'><energy max='20' current='20'/><equipment/><skill type='explore' current='3' max='9'/></person>
            <person id='person_bo'><energy max='20' current='20'/><equipment/><skill type='explore' current='3' max='9'/></person>
            <mech id='person_crab'><energy max='90' current='90'/></mech><mech id='person_lobster'><energy max='90' current='90'/></mech>
            <init><unlock><one id='person_al'/></unlock></init>)"));
        PersonExtension::Equip(Who("al"), Collection::GetObject<Data::Hat>("straw"));
        if (auto* mech = As<Data::Mech>(Who(c.Who))) PersonExtension::Enter(mech, {Who("al")});
        std::string blow = std::string("<energyModifier current='-99'><one id='") + c.Who + "'/></energyModifier>";
        Play(blow);
        Tick(40 * 60);
        Play(c.Then);
        EXPECT_EQ(Whereabouts(), c.Where) << c.What;
        Tick(20 * 60);
        EXPECT_EQ(Whereabouts(), c.Later) << c.What;
        EXPECT_EQ(Deaths(), 1) << c.What;
        if (c.Later != std::string("al ")) continue;
        Play(blow);
        EXPECT_EQ(Deaths(), 2) << c.What << ", and falls once more";
    }
}

TEST_F(WorkResults, ComeInSpiteOfARuleThatMakesNoSense)
{
    Open(Compile(Content(R"(
        <want id='good'><trigger><one id='hut'/></trigger><gain><itemModifier id='wood' current='1'/></gain></want>
        <want id='bad'><trigger><one id='hut'/></trigger><gain><itemModifier id='wood' current='2'/><select/><itemModifier id='wood' current='4'/></gain></want>
        <want id='broken'><trigger><one id='hut'/></trigger><gain/></want>
        <want id='last'><trigger><one id='hut'/></trigger><gain><itemModifier id='wood' current='8'/></gain></want>)")));
    Logic::Wants::GetWant("broken")->Content = "<want><gain><itemModifier id='wood' current='16'/>";
    std::vector<std::string> lines;
    Engine::Trackable listener;
    Engine::Log::Line.Add(&listener, [&](Engine::Log::Level, const std::string& line) { lines.push_back(line); });
    WorkAt("hut");
    EXPECT_EQ(Describe("wood"), "wood open 11/100");
    EXPECT_EQ(Whereabouts(), "al bea ");
    EXPECT_EQ(lines, (std::vector<std::string>{"want broken: line 1: Start-end tags mismatch",
                                               "want bad: <select> of bad: num=\"\" is no whole number"}));
}

}
