#include "support/Playing.h"

#include "content/records/Amount.h"
#include "content/records/places/Explore.h"
#include "content/store/Collection.h"
#include "engine/device/Clocks.h"
#include "engine/draw/Image.h"
#include "engine/draw/pictures/Sprites.h"
#include "engine/input/Button.h"
#include "engine/input/Onlooker.h"
#include "events/isles/DamselIsleView.h"
#include "events/isles/DamselManager.h"
#include "events/isles/GlowPiece.h"
#include "events/isles/MechIslandManager.h"
#include "events/isles/TempleManager.h"
#include "events/isles/TempleRewardButton.h"
#include "island/map/ExploreMapView.h"
#include "rules/helpers/LocationExtension.h"
#include "rules/helpers/LockExtension.h"
#include "rules/isles/IsleWords.h"
#include "rules/settings/GlobalSettings.h"
#include "rules/work/Hourglass.h"
#include "ui/game/Game.h"
#include "ui/views/GameMember.h"

using namespace Engine;
using namespace ThornwakeIsland;
using namespace Logic;
using Data::Collection;
namespace Hourglass = Data::Hourglass;

namespace
{

// The whole game, on which the isles turn up one after the other.
class IslesOffTheCoast : public Playing
{
protected:
    void Begin()
    {
        ASSERT_EQ(Start(), "");
        Hourglass::EnforceServerTime(true, Hourglass::ProjectedNow());
        stage.Run(3);
        AnswerStories();
    }

    void Know(const char* place, float share)
    {
        Data::Amount* amount = Collection::GetObject<Data::Explore>(place)->Discover->Amount;
        amount->RawCurrent = amount->Max * share;
        stage.Run(3);
        AnswerStories();
    }

    void LookAtMap()
    {
        GameMember::Find<ExploreMapView>()->Open();
        stage.Run(9);
        GameMember::Find<ExploreMapView>()->Close();
        stage.Run(2);
    }

    void Pass(TimeSpan time)
    {
        Hourglass::AddOffset(time);
        stage.Run(3);
    }

    static bool IsClosed(const char* place) { return LockExtension::IsBlacklisted(Collection::GetObject(place)); }
    static DamselManager& Damsel() { return *DamselManager::instance; }
    static TempleManager& Temple() { return *TempleManager::instance; }
};

}

TEST_F(IslesOffTheCoast, NewsAreKeptForWhoClosesTheMapTooSoon)
{
    Begin();
    Know("explore_waterfall", 0.5f);
    ExploreMapView* map = GameMember::Find<ExploreMapView>();
    map->Open();
    stage.Run(2); // it is on its way there
    map->Close();
    stage.Run(5);
    EXPECT_TRUE(Damsel().IsleView()->MarkedForNew());
    LookAtMap();
    EXPECT_FALSE(Damsel().IsleView()->MarkedForNew());
}

TEST_F(IslesOffTheCoast, NewsOutlastALostNetwork)
{
    Begin();
    Know("explore_waterfall", 0.5f);
    for (bool isOnline : {false, true})
    {
        Hourglass::EnforceServerTime(isOnline, Hourglass::ProjectedNow());
        Game::OnGameChanged.Raise(true);
        stage.Run(2);
    }
    EXPECT_TRUE(Damsel().IsleView()->MarkedForNew());
}

TEST_F(IslesOffTheCoast, TheTowerStandsForWhoLooksForTheFirstTimeAfterARestart)
{
    Begin();
    Know("explore_waterfall", 0.5f);
    Know("explore_valley", 1);
    Isles::OnCastleStage.Raise(2);
    for (bool isLater : {false, true})
    {
        if (isLater) LookAtMap();
        Quit();
        Begin();
        if (!isLater) LookAtMap();
        const GlowPiece& part = *stage.Find("isle_damsel_1")->Get<GlowPiece>();
        EXPECT_EQ(part.image->Picture, part.after) << isLater;
    }
}

TEST_F(IslesOffTheCoast, TheRoofComesWhileSomebodyLooksAlsoWhenTheTowerIsDone)
{
    Begin();
    Know("explore_waterfall", 0.5f);
    LookAtMap();
    Know("explore_valley", 1);
    LookAtMap();
    for (int stages : {8, 9}) Isles::OnCastleStage.Raise(stages);
    stage.Run(3);
    ASSERT_EQ(Damsel().GetCurrentState(), DamselStateType::Finished);
    const GlowPiece& roof = *stage.Find("isle_damsel_7")->Get<GlowPiece>();
    EXPECT_EQ(roof.image->Picture, roof.before);
    LookAtMap();
    EXPECT_EQ(roof.image->Picture, roof.after);
}

TEST_F(IslesOffTheCoast, ATowerIsBuiltWithinAVisitOrBegunAnew)
{
    Begin();
    EXPECT_FALSE(Damsel().IsleView());
    Know("explore_waterfall", 0.5f);
    ASSERT_TRUE(Damsel().IsTeased());
    ASSERT_TRUE(Damsel().IsleView()->MarkedForNew());
    LookAtMap();
    EXPECT_TRUE(Damsel().Data().isShownCastle);

    Know("explore_valley", 1);
    EXPECT_EQ(Damsel().GetCurrentState(), DamselStateType::Active);
    EXPECT_FALSE(IsClosed("explore_damsel"));
    EXPECT_TRUE(IsClosed("explore_marble_long"));
    Isles::OnQuarries.Raise();
    EXPECT_FALSE(IsClosed("explore_marble_long"));
    Isles::OnCastleStage.Raise(4);
    LookAtMap();
    EXPECT_EQ(Damsel().Data().currentStage, 4);

    for (int i = 0; i < 2; ++i) // the network goes, and comes back
    {
        Hourglass::EnforceServerTime(false, Hourglass::ProjectedNow());
        Game::OnGameChanged.Raise(true);
        EXPECT_EQ(Damsel().GetCurrentState(), DamselStateType::None);
        EXPECT_TRUE(IsClosed("explore_damsel"));
        EXPECT_EQ(Collection::GetStoryCount(), i == 0) << "told once";
        AnswerStories();
        Hourglass::EnforceServerTime(true, Hourglass::ProjectedNow());
        Game::OnGameChanged.Raise(true);
        stage.Run(3);
        EXPECT_EQ(Damsel().GetCurrentState(), DamselStateType::Active);
        EXPECT_FALSE(IsClosed("explore_damsel"));
    }

    Quit();
    Begin();
    EXPECT_EQ(Damsel().Data().currentStage, 4);
    EXPECT_EQ(Damsel().GetCurrentState(), DamselStateType::Active);

    Pass(TimeSpan::FromDays(5.5));
    EXPECT_EQ(Damsel().GetCurrentState(), DamselStateType::Waiting);
    EXPECT_TRUE(IsClosed("explore_damsel"));
    EXPECT_TRUE(IsClosed("explore_marble_long"));
    Pass(TimeSpan::FromDays(2));
    EXPECT_EQ(Damsel().GetCurrentState(), DamselStateType::Active);
    EXPECT_EQ(Damsel().Data().currentStage, 1);
    EXPECT_FALSE(IsClosed("explore_damsel"));

    for (int years : {20, -20}) // the device had a wrong date
    {
        Pass(TimeSpan::FromDays(365 * years));
        EXPECT_EQ(Damsel().GetCurrentState(), DamselStateType::Active) << years;
        EXPECT_FALSE(IsClosed("explore_damsel")) << years;
    }

    Isles::OnCastleStage.Raise(9);
    stage.Run(2);
    EXPECT_EQ(Damsel().GetCurrentState(), DamselStateType::Finished);
    EXPECT_TRUE(IsClosed("explore_damsel"));
    Pass(TimeSpan::FromDays(30));
    EXPECT_EQ(Damsel().GetCurrentState(), DamselStateType::Finished);
}

TEST_F(IslesOffTheCoast, CloseWithTheTowersEndAlsoForWhoLeavesAtOnce)
{
    Begin();
    Know("explore_waterfall", 1);
    Know("explore_valley", 1);
    Isles::OnCastleStage.Raise(9);
    Quit();
    Begin();
    EXPECT_TRUE(IsClosed("explore_damsel"));
}

TEST_F(IslesOffTheCoast, TellNothingOfQuarriesWhoseLeaseRanOutWhileNobodyPlayed)
{
    Begin();
    Know("explore_waterfall", 1);
    Know("explore_valley", 1);
    Isles::OnQuarries.Raise();
    SetOut("explore_marble_short");
    const DateTime then = Clocks::UtcNow();
    Quit();
    stage.SetUtc(then + TimeSpan::FromDays(30));
    ASSERT_EQ(Start(), "");
    stage.Run(3);
    EXPECT_EQ(Damsel().GetCurrentState(), DamselStateType::Active) << "another lease";
    EXPECT_FALSE(Collection::GetObject<Data::Explore>("explore_marble_short")->Assignment);
    EXPECT_FALSE(Collection::GameData()->Stories.Get("story_marble_short_1")) << "its page would stay without an answer";
}

TEST_F(IslesOffTheCoast, WhoeverBringsMarbleAndAnswersHasANeighbourInTheEnd)
{
    Begin();
    Know("explore_waterfall", 1);
    Know("explore_valley", 1);
    LockExtension::Unlock(Collection::GetObject("part_damsel_marble"));
    int visits = 0;
    for (; visits < 40 && !Damsel().IsCompleted(); ++visits)
    {
        SetStock("part_damsel_marble", 20);
        Visit("explore_damsel");
    }
    EXPECT_TRUE(Damsel().IsCompleted()) << "stage " << Damsel().Data().currentStage;
    EXPECT_GE(visits, 8) << "one part at a time";
    stage.Run(3);
    AnswerStories();
    EXPECT_NE(LockExtension::IsLocked(Collection::GetObject("person_damsel_witch")),
              LockExtension::IsLocked(Collection::GetObject("person_damsel_princess")));
}

TEST_F(IslesOffTheCoast, HeapsAreCarriedOffForCoralsWhenTheTemplesStoryIsTold)
{
    Begin();
    Know("explore_valley", 0.4f);
    EXPECT_FALSE(Temple().IsInitialized());
    Quit();
    Begin(); // it turns up at a start
    EXPECT_TRUE(Temple().IsInitialized()) << "either answer of its story begins it";
    EXPECT_TRUE(Temple().MarkedForNew());
    LookAtMap();
    EXPECT_FALSE(Temple().MarkedForNew());

    Collection::GetObject("explore_chamber")->Memory.Add("demon_fight_3_done");
    Quit();
    Begin();
    ASSERT_TRUE(Temple().IsCompleted());
    EXPECT_TRUE(LockExtension::IsLocked(Collection::GetObject("explore_pier")));
    const int gems = Stock("resource_gem");
    SetStock(TempleManager::Coral, 900);
    for (int i = 0; i < 3; ++i) Temple().OnIsleClick();
    EXPECT_EQ(Stock(TempleManager::Coral), 100) << "300 and 500; not 700";
    EXPECT_EQ(Stock("resource_gem"), gems + 3);
    stage.Run(2);
    const Node& isle = *stage.Find("temple isle");
    EXPECT_LT((isle.Find("target")->Position() - isle.Find("isle_temple_heap_3")->Position()).Length(), 10)
        << "the hand is on the next heap";

    auto empty = [this] { stage.Find("pool beside the pier")->Get<TempleRewardButton>()->collectButton->Clicked.Raise(); };
    empty();
    for (auto [minutes, corals] : {std::pair{10, 20}, {60, 30}})
    {
        SetStock(TempleManager::Coral, 0);
        Pass(TimeSpan::FromMinutes(minutes) - TimeSpan::FromSeconds(5)); // rounded up
        empty();
        EXPECT_EQ(Stock(TempleManager::Coral), corals) << "after " << minutes << " minutes";
    }

    struct Day
    {
        int Number, Price;
    };
    for (const Day& day : {Day{20812, 300}, {20812, 500}, {29000, 300}, {20813, 500}, {20814, 300}}) // once the date was wrong
    {
        GlobalSettings::ParseRemote({{"dailyRewardData", R"({"timestamp":)" + std::to_string(day.Number) + "}"}});
        SetStock(TempleManager::Coral, 1000);
        Temple().OnIsleClick();
        EXPECT_EQ(Stock(TempleManager::Coral), 1000 - day.Price) << "on day " << day.Number;
    }
}

TEST_F(IslesOffTheCoast, TheTangleAndTheClockworkIsleAreTold)
{
    Begin();
    Know("explore_swamp", 0.7f);
    EXPECT_TRUE(LockExtension::IsSealed(Collection::GetObject("explore_tangle")));
    Know("explore_swamp", 0.9f);
    EXPECT_FALSE(LockExtension::IsLocked(Collection::GetObject("explore_tangle")));

    auto picture = []
    {
        std::vector<MapChunk> chunks;
        MechIslandManager::instance->DrawIsland(chunks);
        return chunks.front().Sprite->Name;
    };
    EXPECT_EQ(picture(), "isle_clockwork");
    EXPECT_TRUE(LockExtension::IsLocked(Collection::GetObject("explore_MEH_settlement")));
    Data::Amount* lighthouse = Collection::GetObject<Data::Location>("build_lighthouse")->Amount;
    lighthouse->RawCurrent = lighthouse->Max;
    Know("explore_strand", 1);
    EXPECT_FALSE(LockExtension::IsLocked(Collection::GetObject("explore_MEH_settlement")));
    Collection::GetObject("explore_MEH_settlement")->Memory.Add("volcano_general_meet_killswitch_done");
    EXPECT_EQ(picture(), "isle_clockwork_crater");
}

TEST_F(IslesOffTheCoast, TheTemplesStoryLeadsToItsCounterAndToAnEnd)
{
    Begin();
    Know("explore_valley", 1);
    Quit();
    Begin();
    LookAtMap();
    for (const char* place : {"explore_pier", "explore_court", "explore_gate", "explore_tree", "explore_tower"})
    {
        ASSERT_FALSE(LockExtension::IsLocked(Collection::GetObject(place))) << place;
        for (float share : {0.6f, 0.999f})
        {
            Data::Amount* amount = Collection::GetObject<Data::Explore>(place)->Discover->Amount;
            amount->RawCurrent = amount->Max * share;
            Visit(place);
        }
        LookAtMap();
    }
    ASSERT_FALSE(LockExtension::IsLocked(Collection::GetObject("explore_chamber")));

    Quit();
    Begin();
    EXPECT_FALSE(Temple().MarkedForNew()) << "has been seen";
    ExploreMapView* map = GameMember::Find<ExploreMapView>();
    map->Select(Collection::GetObject<Data::Explore>("explore_gate"));
    map->Open();
    stage.Run(5);
    const Node& pool = *stage.Find("pool before the gate")->Get<TempleRewardButton>()->collectButton->Object;
    EXPECT_NO_THROW(Onlooker().Reach(pool)) << "the gate's marker lies over it";
    map->Close();
    stage.Run(2);

    LockExtension::Unlock(Collection::GetObject(TempleManager::Coral));
    SetStock(TempleManager::Coral, 400);
    SendTo("explore_chamber");
    AnswerStories(); // pays; the other way is a fight
    EXPECT_TRUE(Temple().IsCompleted());
    EXPECT_TRUE(LockExtension::IsLocked(Collection::GetObject("explore_chamber")));
}

TEST_F(IslesOffTheCoast, AllHeapsAreBackWhenTheTemplesStoryHasEnded)
{
    Begin();
    Know("explore_valley", 0.4f);
    Quit();
    Begin();
    for (const char* place : {"explore_tower", "explore_chamber"}) // nobody looks at the map in between
    {
        auto* site = Collection::GetObject<Data::Explore>(place);
        if (LockExtension::IsLocked(site)) LocationExtension::Unlock(site);
        if (site->Discover) site->Discover->Amount->RawCurrent = site->Discover->Amount->Max * 0.999f;
        LockExtension::Unlock(Collection::GetObject(TempleManager::Coral));
        SetStock(TempleManager::Coral, 400);
        SendTo(place);
        AnswerStories();
    }
    ASSERT_TRUE(Temple().IsCompleted());
    LookAtMap();
    for (const char* heap : {"isle_temple_heap_1", "isle_temple_heap_2", "isle_temple_heap_5"})
        EXPECT_FALSE(stage.Find(heap)->Get<GlowPiece>()->IsGone()) << heap;
}

// Three looks a day. Ambrose alone asks what is wanted next, and goes to fetch it: in the evening to where it takes all night.
TEST_F(IslesOffTheCoast, ATowerIsFinishedByWhoLooksInNowAndThen)
{
    Begin();
    Know("explore_waterfall", 1);
    Know("explore_valley", 1);
    int looks = 0;
    for (; !Damsel().IsCompleted() && Damsel().GetCurrentState() == DamselStateType::Active; ++looks)
    {
        for (int minutes = 0; minutes < 5 && !Damsel().IsCompleted(); ++minutes) Visit("explore_damsel");
        const bool isEvening = looks % 3 == 2;
        if (!IsClosed("explore_marble_long")) SetOut(isEvening ? "explore_marble_long" : "explore_marble_manual");
        Pass(TimeSpan::FromHours(isEvening ? 14 : 5));
        AnswerByLuck();
    }
    EXPECT_TRUE(Damsel().IsCompleted()) << "after " << looks << " looks";
}
