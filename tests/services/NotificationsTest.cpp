/*
 * Checks which reminders get planned for work under way and for boosts that run out. The fixture
 * starts a small island, and Plan() gives the current plan as text, id@minutes, so each test
 * changes the game and compares strings.
 */
#include "services/reminders/Notifications.h"

#include "content/records/game/World.h"
#include "content/records/people/Person.h"
#include "content/records/places/Location.h"
#include "content/store/Collection.h"
#include "rules/work/Hourglass.h"
#include "rules/work/Work.h"
#include "support/Island.h"
#include "support/Reminded.h"

using namespace ThornwakeIsland;
using Data::Collection;
using Engine::TimeSpan;

namespace
{

class Reminding : public Island
{
protected:
    Reminding()
    {
        Start(Compile(R"(
            <person id='adam'/><person id='eve'/>
            <forage id='palm'><amount max='9'/><duration minutes='30'/></forage>
            <forage id='reef'><amount max='9'/><duration hours='3'/></forage>
            <init><unlock><one id='palm'/><one id='reef'/><all id='person'/></unlock></init>)"));
    }

    static void Send(const char* person, const char* place)
    {
        Logic::Work::Add(Collection::GetObject<Data::Location>(place), Collection::GetObject<Data::Person>(person));
        Logic::Work::SendAll();
    }

    // On a device whose clock is an hour behind the game's.
    static std::string Plan()
    {
        // Both times come from one reading of the clock, so the gap is exactly an hour. It shows
        // in the plans for work: three hours at the reef give 0@240, which is 180 + 60.
        auto now = Data::Hourglass::ProjectedNow(), device = now - TimeSpan::FromHours(1);
        return Told(Notifications::Plan({*Collection::GameData(), now, device}), device);
    }
};

}

TEST_F(Reminding, TellsOfWorkThatEnds)
{
    EXPECT_EQ(Plan(), "") << "nobody works";
    Send("adam", "reef");
    EXPECT_EQ(Plan(), "13@9780 12@5460 11@3660 10@1620 1@300 0@240 ");
    Send("eve", "palm");
    // The palm ends first, so 0 moves to 30 + 60 = 90 and 10 to 13 move by the same 150 minutes. 1
    // stays an hour after the reef, the last to end.
    EXPECT_EQ(Plan(), "13@9630 12@5310 11@3510 10@1470 1@300 0@90 ");
    Wait(TimeSpan::FromMinutes(40));
    // By the device the palm's end is now at 90 - 40 = 50, but as that work is over, 0 comes at 5.
    EXPECT_EQ(Plan(), "13@9590 12@5270 11@3470 10@1430 1@260 0@5 ") << "it has ended already";
}

TEST_F(Reminding, TellsOfBoostsThatRunOut)
{
    auto now = Data::Hourglass::ProjectedNow();
    auto until = [&](Data::TimedEffect*& effect, double minutes)
    {
        // The pointer is taken by reference, so a missing effect is put into the world and a later
        // call changes that same one.
        if (!effect) effect = New<Data::TimedEffect>();
        effect->EffectStart = now;
        effect->EffectEnd = now + TimeSpan::FromMinutes(minutes);
    };
    Data::World* world = Collection::World();
    until(world->SteamEngineGems, 90);
    EXPECT_EQ(Plan(), "51@70 ");
    until(world->SteamEngineAds, 30);
    EXPECT_EQ(Plan(), "51@10 ");
    // 51 comes 20 minutes before an end: 90 gave 70 and 30 gave 10. With 15 left that moment has
    // passed, so only 50 remains, at the very end of its effect.
    until(world->SteamEngineAds, 15);
    until(world->BottleEffect, 60);
    EXPECT_EQ(Plan(), "50@60 ");
}
