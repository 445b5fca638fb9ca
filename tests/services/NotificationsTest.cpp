#include "services/reminders/Notifications.h"

#include "content/records/game/World.h"
#include "content/records/people/Person.h"
#include "content/records/places/Location.h"
#include "content/store/Collection.h"
#include "events/pirates/PirateManager.h"
#include "rules/work/Hourglass.h"
#include "rules/work/Work.h"
#include "support/Island.h"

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

    // "id@minutes" from now on, on a device whose clock is an hour behind the game's.
    static std::string Plan(const Logic::HuntState& hunt = {}, const PirateState* pirates = nullptr)
    {
        auto now = Data::Hourglass::ProjectedNow(), device = now - TimeSpan::FromHours(1);
        std::string plan;
        for (auto& info : Notifications::Plan({*Collection::GameData(), now, device, hunt, pirates}))
            plan += std::to_string(int(info.id)) + "@" + std::to_string(int((info.time - device).TotalMinutes())) + " ";
        return plan;
    }
};

}

TEST_F(Reminding, TellsOfWorkThatEnds)
{
    EXPECT_EQ(Plan(), "") << "nobody works";
    Send("adam", "reef");
    EXPECT_EQ(Plan(), "13@9780 12@5460 11@3660 10@1620 1@300 0@240 ");
    Send("eve", "palm");
    EXPECT_EQ(Plan(), "13@9630 12@5310 11@3510 10@1470 1@300 0@90 ");
    Wait(TimeSpan::FromMinutes(40));
    EXPECT_EQ(Plan(), "13@9590 12@5270 11@3470 10@1430 1@260 0@5 ") << "it has ended already";
}

TEST_F(Reminding, TellsOfPirates)
{
    PirateData data;
    auto plan = [&](PirateStateType type)
    {
        PirateState state{.Type = type, .Visit = {}, .Settings = nullptr, .Data = &data};
        state.Visit.Start = Data::Hourglass::ProjectedNow() - TimeSpan::FromHours(1);
        state.Visit.End = state.Visit.Start + TimeSpan::FromHours(48);
        state.Visit.Return = state.Visit.Start + TimeSpan::FromHours(168);
        return Plan({}, &state);
    };
    EXPECT_EQ(plan(PirateStateType::Active), "40@10080 40@9720 40@2640 ");
    EXPECT_EQ(plan(PirateStateType::Waiting), "40@12720 40@10080 40@9720 ");
    EXPECT_EQ(plan(PirateStateType::None), "");
    data.lastCompleted = 1;
    data.timestamp = 1 + 14 * 24 * 60;
    EXPECT_EQ(plan(PirateStateType::Active), "") << "nobody has played with them for two weeks";
}

TEST_F(Reminding, TellsOfBoostsThatRunOut)
{
    auto now = Data::Hourglass::ProjectedNow();
    auto until = [&](Data::TimedEffect*& effect, double minutes)
    {
        if (!effect) effect = New<Data::TimedEffect>();
        effect->EffectStart = now;
        effect->EffectEnd = now + TimeSpan::FromMinutes(minutes);
    };
    Data::World* world = Collection::World();
    until(world->SteamEngineGems, 90);
    EXPECT_EQ(Plan(), "51@70 ");
    until(world->SteamEngineAds, 30);
    EXPECT_EQ(Plan(), "51@10 ");
    until(world->SteamEngineAds, 15);
    until(world->BottleEffect, 60);
    EXPECT_EQ(Plan(), "50@60 ");
}

TEST_F(Reminding, TellsOfHunts)
{
    auto now = Data::Hourglass::ProjectedNow();
    Logic::HuntSettings settings; // six hours, and a rest of three
    Logic::HuntData data;
    data.MarkTime(settings, now, true);
    auto plan = [&] { return Plan(Logic::HuntState::Create(data, settings, now + TimeSpan{1}, true)); };
    EXPECT_EQ(plan(), "") << "nobody has hunted yet";
    data.HuntLastCompleted = now - TimeSpan::FromDays(13);
    EXPECT_EQ(plan(), "30@600 30@360 ");
    data.MarkTime(settings, now, false);
    EXPECT_EQ(plan(), "30@540 30@240 ");
    data.HuntLastCompleted = now - TimeSpan::FromDays(15);
    EXPECT_EQ(plan(), "");
}
