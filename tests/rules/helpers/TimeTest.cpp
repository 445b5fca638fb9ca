#include "content/records/Assignment.h"
#include "content/records/Duration.h"
#include "content/records/game/World.h"
#include "content/records/places/Explore.h"
#include "content/records/recipes/Story.h"
#include "content/store/Collection.h"
#include "rules/helpers/BaseExtension.h"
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

class Times : public Island
{
protected:
    Times()
    {
        Start(Compile("<explore id='beach'><discover><duration minutes='5'/></discover><search><duration hours='3'/></search></explore>"
                      "<forage id='palm'/><forage id='cliff'><duration hours='1'/></forage>"));
    }

    static Data::TimedEffect* Effect(double startsIn, double endsIn)
    {
        auto* effect = New<Data::TimedEffect>();
        effect->EffectStart = ProjectedNow() + TimeSpan::FromHours(startsIn);
        effect->EffectEnd = effect->CooldownStart = ProjectedNow() + TimeSpan::FromHours(endsIn);
        effect->CooldownEnd = effect->CooldownStart + TimeSpan::FromHours(1);
        return effect;
    }
};

TEST_F(Times, AreShortenedByTheSteamEngine)
{
    struct Case
    {
        double Minutes;           // as the content has it
        double Half;              // with the timer reduction, …
        double WithGems, WithAds; // … with an engine, …
        double HalfWithGems;      // … with both
    };
    for (const Case& c : {
             Case{0.03, 0.015, 0.03, 0.03, 0.015},
             Case{0.05, 0.025, 0.05, 0.05, 0.025},
             Case{5, 2.5, 0.05, 0.05, 0.05},
             Case{30, 15, 1, 5, 1},
             Case{150, 75, 20, 45, 1},
             Case{24 * 60, 12 * 60, 60, 120, 60},
             Case{72 * 60, 36 * 60, 6 * 60, 10 * 60, 6 * 60},
         })
    {
        auto projected = [&](bool half, bool gems, bool ads)
        {
            Data::World* world = Collection::World();
            world->PermanentTimerReduction->Enabled = half;
            world->SteamEngineGems = gems ? Effect(-1, 1) : Effect(-2, 0);
            world->SteamEngineAds = ads ? Effect(-1, 1) : nullptr;
            return DurationExtension::ProjectDuration(TimeSpan::FromMinutes(c.Minutes)).TotalMinutes();
        };
        EXPECT_DOUBLE_EQ(projected(false, false, false), c.Minutes);
        EXPECT_DOUBLE_EQ(projected(true, false, false), c.Half);
        EXPECT_DOUBLE_EQ(projected(false, true, true), c.WithGems);
        EXPECT_DOUBLE_EQ(projected(false, false, true), c.WithAds);
        EXPECT_DOUBLE_EQ(projected(true, true, false), c.HalfWithGems);
    }
}

TEST_F(Times, FollowTheStageOfAnExploration)
{
    auto* beach = Collection::GetObject<Data::Explore>("beach");
    auto minutes = [&] { return DurationExtension::Duration(beach).TotalMinutes(); };
    LockExtension::Unlock(beach->Discover);
    EXPECT_EQ(minutes(), 5);
    LocationExtension::ChangeFromDiscoverToSearch(beach);
    EXPECT_EQ(minutes(), 5) << "nobody searches before parts are in play";
    Collection::World()->UseParts = true;
    EXPECT_EQ(minutes(), 180);
    LocationExtension::AddStory(beach, New<Data::Story>());
    EXPECT_EQ(DurationExtension::Duration(beach), TimeSpan::FromMilliseconds(1)) << "a story is told at once";
    Data::Assignment* work = beach->Assignment = New<Data::Assignment>();
    work->State = Data::AssignmentState::Working;
    EXPECT_EQ(DurationExtension::Duration(beach), TimeSpan::FromMilliseconds(1)) << "who went there for it";
    work->End = work->Start + TimeSpan::FromHours(3);
    EXPECT_EQ(minutes(), 180) << "who was there before it came";
    EXPECT_EQ(DurationExtension::Duration(Collection::GetObject<Data::Location>("palm")), TimeSpan::FromMilliseconds(1));
    EXPECT_EQ(DurationExtension::Duration(Collection::GetObject<Data::Location>("cliff")), TimeSpan::FromHours(1));
}

TEST_F(Times, AreStoredInWholeSecondsAndNeverAsNone)
{
    Data::Duration duration;
    EXPECT_EQ(DurationExtension::Countdown(&duration), TimeSpan::FromSeconds(1));
    EXPECT_EQ(DurationExtension::Countdown(&duration, TimeSpan::FromSeconds(0.5)), TimeSpan::FromSeconds(1));
    EXPECT_EQ(duration.Seconds, 1);
    DurationExtension::Countdown(&duration, TimeSpan::FromSeconds(2 * 86400 + 3 * 3600 + 61.9));
    EXPECT_EQ(std::tuple(duration.Days, duration.Hours, duration.Minutes, duration.Seconds), std::tuple(2, 3, 1, 1));
}

TEST_F(Times, OfABoostAreWorkThenRest)
{
    struct Case
    {
        Data::TimedEffect* Effect;
        bool IsActive, IsCooldown, IsReady;
    };
    for (const Case& c :
         {Case{nullptr, false, true, false}, Case{Effect(0, 2), true, false, false}, Case{Effect(-2, -0.5), false, true, false},
          Case{Effect(-3, -2), false, false, true}, Case{Effect(8760, 8761), false, false, true}}) // the last by a clock that was wrong
    {
        EXPECT_EQ(BaseExtension::IsActive(c.Effect), c.IsActive);
        EXPECT_EQ(BaseExtension::IsCooldown(c.Effect), c.IsCooldown);
        EXPECT_EQ(BaseExtension::IsReady(c.Effect), c.IsReady);
    }
}

}
