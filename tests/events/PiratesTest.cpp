#include "support/Playing.h"

#include "content/language/Localization.h"
#include "content/records/game/CookBook.h"
#include "content/records/game/World.h"
#include "content/records/items/ResourceId.h"
#include "content/records/people/Person.h"
#include "content/records/places/Explore.h"
#include "content/store/Collection.h"
#include "engine/device/Clocks.h"
#include "engine/letters/Label.h"
#include "events/pirates/PirateManager.h"
#include "island/map/ExploreMapView.h"
#include "rules/helpers/LocationExtension.h"
#include "rules/helpers/SlotExtension.h"
#include "rules/managers/ExploreManager.h"
#include "rules/people/PersonHelper.h"
#include "rules/pirates/Pirates.h"
#include "rules/work/Hourglass.h"
#include "rules/work/Work.h"
#include "services/outside/FolderBackend.h"
#include "services/outside/Outside.h"
#include "services/reminders/Notifications.h"
#include "story/StoryBook.h"
#include "story/StoryChoice.h"
#include "story/StoryManager.h"
#include "story/StoryPage.h"
#include "ui/views/GameMember.h"

#include <algorithm>
#include <numeric>
#include <set>

using namespace ThornwakeIsland;
using namespace Engine;
using Data::Collection;

namespace
{

// Somebody who goes to see the pirates again and again, and answers by chance.
class PirateSeason : public Playing
{
protected:
    PirateSeason()
    {
        Outside::Backend = &backend;
        stage.SetUtc(*DateTime::Of(2026, 12, 25, 18, 0, 30)); // a Friday
        Begin();
        Collection::World()->UsePirates = true;
        PirateManager::instance->Load();
        stage.Run(3);
    }
    ~PirateSeason() override { Outside::Reset(); }

    void Begin()
    {
        ASSERT_EQ(Start(), "");
        stage.Run(3);
    }

    static const PirateState& State() { return PirateManager::instance->State(); }
    static bool IsHere() { return State().Type == PirateStateType::Active; }
    static int Flags() { return std::accumulate(State().Data->flags.begin(), State().Data->flags.end(), 0); }

    void Wait(TimeSpan span)
    {
        stage.SetUtc(Clocks::UtcNow() + span);
        for (int quarters = 0; quarters < 4 * 1900; ++quarters) stage.Step(0.25); // every half hour somebody asks when they come again
    }

    static void FillStores() // so that there is something to bet
    {
        for (const char* id :
             {ResourceId::FOOD, ResourceId::WOOD, ResourceId::ROPE, ResourceId::STONE, ResourceId::METAL, ResourceId::COAL})
            SetStock(id, Collection::GetObject<Data::Item>(id)->Amount->Max);
    }

    void Explore() // at once
    {
        FillStores();
        auto* place = Collection::GetObject<Data::Explore>(Pirates::Place);
        Logic::ExploreManager::OnBeforeWork.Raise(place, {Collection::GetObject<Data::Person>("person_adam")});
        AnswerByLuck();
    }

    void GoToTheDip()
    {
        auto isDip = [] { return State().Data->challenges[size_t(State().Data->challengeIndex)] == ChallengeType::GRIND; };
        for (int times = 0; times < 80 && !isDip(); ++times) Explore();
        ASSERT_TRUE(isDip());
        auto* place = Collection::GetObject<Data::Explore>(Pirates::Place);
        Logic::ExploreManager::OnBeforeWork.Raise(place, {Collection::GetObject<Data::Person>("person_adam")});
        stage.Run(3);
    }

    static std::set<std::string> Titles() // of the answers on the page
    {
        std::set<std::string> titles;
        for (const auto& choice : StoryManager::instance->Current()->Page()->Choices) titles.insert(choice->look.RefinedText);
        return titles;
    }

    // Nobody knows what time it is, and then somebody does.
    void LoseNetwork()
    {
        DateTime now = Clocks::UtcNow();
        Data::Hourglass::EnforceServerTime(false, now);
        stage.Run(2);
        EXPECT_EQ(State().Type, PirateStateType::None);
        Data::Hourglass::EnforceServerTime(true, now + TimeSpan::FromSeconds(2));
        stage.Run(2);
    }

    // The whole visit. After each time the program is killed, or the network lost. Answers how often that took.
    int PlayVisit()
    {
        int times = 0;
        while (IsHere() && ++times < 80)
        {
            Explore();
            if (times % 3 == 0)
            {
                LoseNetwork();
                continue;
            }
            stage.Run(6); // as long as a save may take
            Kill();
            Begin();
        }
        return times;
    }

private:
    FolderBackend backend;
};

}

TEST_F(PirateSeason, IsPlayedToItsEndThoughTheProgramIsKilled)
{
    ASSERT_TRUE(IsHere());
    EXPECT_LT(PlayVisit(), 80);
    EXPECT_TRUE(State().Data->isCompleted);
    EXPECT_EQ(State().Data->captain.currentStory, "captain_2_1");
    const int won = Flags(); // the captain may leave one
    EXPECT_LE(won, 1);
    Wait(TimeSpan::FromDays(3));
    EXPECT_FALSE(IsHere());

    Wait(TimeSpan::FromDays(4));
    ASSERT_TRUE(IsHere()) << "a week later";
    Explore();
    EXPECT_EQ(Flags(), won + 1) << "they owed one";
    EXPECT_EQ(State().Data->captain.currentStory, "captain_2_3");
    EXPECT_TRUE(IsHere());

    Wait(TimeSpan::FromDays(2)); // nothing else was played
    EXPECT_FALSE(IsHere());
    EXPECT_TRUE(State().Data->seenOutro);
    Wait(TimeSpan::FromDays(5));
    Explore();
    EXPECT_EQ(State().Data->captain.previousStory, "") << "she has said what she thinks of it";
    EXPECT_EQ(Flags(), won + 1);
}

TEST_F(PirateSeason, ComesAgainWhileTheGameIsPutAway)
{
    PirateManager::instance->ForceCaptainData({"", "captain_2_1"}); // all is won
    stage.Run(2);
    ASSERT_FALSE(IsHere());
    auto plan = Notifications::Plan({*Collection::GameData(), Data::Hourglass::ProjectedNow(), Clocks::UtcNow()});
    EXPECT_EQ(std::ranges::count(plan, Notifications::Ids::Pirate, &Notifications::NotificationInfo::id), 3);
    stage.Pause(true);
    stage.SetUtc(Clocks::UtcNow() + TimeSpan::FromDays(7));
    stage.Pause(false);
    stage.Run(5);
    EXPECT_TRUE(IsHere());
}

TEST_F(PirateSeason, IsWonThreeTimesInARow)
{
    std::vector<std::string> told; // by the captain
    for (int visit = 0; visit < 3; ++visit, Wait(TimeSpan::FromDays(7)))
    {
        ASSERT_TRUE(IsHere()) << visit;
        EXPECT_LT(PlayVisit(), 80);
        EXPECT_TRUE(State().Data->isCompleted);
        EXPECT_GE(Flags(), visit) << "they give one for each visit before";
        EXPECT_LE(Flags(), 2 * visit + 1) << "and the captain sometimes another";
        told.push_back(State().Data->captain.currentStory);
    }
    EXPECT_EQ(told, (std::vector<std::string>{"captain_2_1", "captain_3_1", "captain_2_1"}));
}

TEST_F(PirateSeason, TheMapTellsWhatTheyPlayAndWhoIsIn)
{
    ExploreMapView& map = *GameMember::Find<ExploreMapView>();
    auto handle = [&]
    {
        map.Select(Collection::GetObject<Data::Explore>(Pirates::Place));
        map.Refresh();
        stage.Run(3);
        return std::string(map.handleView->nameText->Content());
    };
    EXPECT_NE(handle().find("THE FAIRLY TERRIBLE - AT ANCHOR"), std::string::npos);
    Explore();
    EXPECT_NE(handle().find("THE FAIRLY TERRIBLE - 1"), std::string::npos);
    stage.Tap(*stage.Find("explore handle"));
    stage.Run(3);
    EXPECT_FALSE(stage.Sees("pirates_away"));

    stage.SetUtc(Clocks::UtcNow() + TimeSpan::FromDays(2));
    stage.Run(3);
    AnswerByLuck();
    stage.Run(3);
    stage.Tap(*stage.Find("pirates_away"));
    stage.Run(1);
    EXPECT_TRUE(stage.Sees("Nobody in. There is a card."));
}

TEST_F(PirateSeason, TheirSignHidesNothingNextDoorHoweverSmallTheMap)
{
    auto slotOf = [](const char* id) { return Logic::SlotExtension::GetSlotByOwnerId(Collection::GetObject(id)); };
    auto places = Logic::SlotExtension::GetFreeSlotsAroundTarget(Collection::CookBook()->Map, slotOf(Pirates::Place), 300); // of friends
    places.push_back(slotOf(Pirates::OpenedBy));
    const Node& map = *GameMember::Find<ExploreMapView>()->content;
    Node& sign = *stage.Find("pirates/slot");
    for (float scale : {1.0f, 0.5f, 0.3f, 0.23f})
    {
        sign.SetScale({1 / scale, 1 / scale});
        for (const Data::Slot* place : places)
        {
            Vec2 face = map.ToWorld({place->PosX + place->SizeX / 2, place->PosY - place->SizeY / 2});
            EXPECT_FALSE(sign.LocalRect().Contains(sign.ToLocal(face))) << place->PosX << " " << -place->PosY << " at " << scale;
        }
    }
}

TEST_F(PirateSeason, AsksForNothingOnTheFirstWayIntoALuckyDip)
{
    for (std::string_view id : Pirates::Grinds)
    {
        constexpr std::string_view Title = "</title>", Price = "<cost><itemModifier id='resource_gem' current='-10'/></cost>";
        Data::Recipe* dip = Collection::CookBook()->GetRecipe(id);
        std::string text = dip->Content.Value();
        for (size_t at = 0; (at = text.find(Title, at)) != text.npos; at += Title.size()) text.insert(at + Title.size(), Price);
        dip->Content = Text(text);
    }
    GoToTheDip();
    for (const std::string& title : Titles()) EXPECT_EQ(title.find("10"), title.npos) << title;
}

TEST_F(PirateSeason, SpeaksTheLanguageOfNowInTheLuckyDip)
{
    GoToTheDip();
    std::set<std::string> english = Titles();
    Localization::SetLanguage("de");
    GoToTheDip();
    for (const std::string& title : Titles()) EXPECT_FALSE(english.contains(title)) << title;
    Localization::SetLanguage("en");
}

TEST_F(PirateSeason, GoesOnInTheLuckyDipAfterARestart)
{
    GoToTheDip();
    const std::set<std::string> page = Titles();
    Quit();
    Begin();
    ASSERT_TRUE(StoryManager::instance->Current());
    EXPECT_EQ(Titles(), page);
}

TEST_F(PirateSeason, TellsWhatHappenedWhileNobodyLooked)
{
    SetOut(Pirates::Place);
    stage.Run(2);
    Quit();
    stage.SetUtc(Clocks::UtcNow() + TimeSpan::FromHours(3));
    Begin();
    EXPECT_TRUE(State().Data->seenIntro);
}

// They owe a flag for the last visit, and hand it to whoever comes first.
TEST_F(PirateSeason, CostARobotOnePieceOfWork)
{
    PirateManager::instance->ForceCaptainData({"captain_1_3", "captain_2_1"});
    Wait(TimeSpan::FromDays(7));
    ASSERT_TRUE(IsHere());
    Data::Person* robot = Logic::PersonHelper::GenerateConsumablePerson();
    auto* place = Collection::GetObject<Data::Explore>(Pirates::Place);
    Logic::Work::Add(place, robot);
    Logic::Work::Send(place);
    Logic::Work::Rush(place);
    stage.Run(3);
    AnswerByLuck();
    EXPECT_EQ(Flags(), 1);
    EXPECT_EQ(robot->Charge->Current(), 2);
}

// Three looks a day. In each, Ambrose goes there until he finds something that takes longer.
TEST_F(PirateSeason, FitsWhoLooksInNowAndThen)
{
    constexpr int Visits = 6;
    int won = 0;
    for (int visit = 0; visit < Visits; ++visit, Wait(TimeSpan::FromDays(4)))
    {
        const DateTime begin = State().Visit.Start;
        for (double hours : {0.5, 14.0, 19.0, 25.0, 38.0, 43.0, 47.5})
        {
            stage.SetUtc(begin + TimeSpan::FromHours(hours));
            stage.Run(20);
            AnswerByLuck();
            while (IsHere() && !Logic::LocationExtension::IsOccupied(Collection::GetObject<Data::Explore>(Pirates::Place)))
            {
                FillStores();
                SetOut(Pirates::Place);
                stage.Run(20);
                AnswerByLuck();
            }
        }
        won += State().Data->isCompleted;
        stage.SetUtc(begin + TimeSpan::FromDays(3));
    }
    EXPECT_GE(won, Visits - 2) << "luck counts for something";
}

// A bet is paid at once. Whoever closes the game on the page that tells who has won still gets it when they are gone.
TEST_F(PirateSeason, LeavesNobodyWithoutWhatTheyHaveWon)
{
    auto& data = const_cast<PirateData&>(*State().Data);
    std::ranges::stable_partition(data.challenges, [](ChallengeType challenge) { return challenge == ChallengeType::BET; });
    data.seenIntro = true;
    FillStores();
    Logic::ExploreManager::OnBeforeWork.Raise(Collection::GetObject<Data::Explore>(Pirates::Place), {});
    auto isDecided = [] { return Collection::GameData()->Stories.Get("story_pirate_bet_outcome") != nullptr; };
    for (int pages = 0; pages < 9 && !isDecided(); ++pages)
    {
        const StoryBook* book = StoryManager::instance->Current();
        if (std::shared_ptr<StoryPage> page = book ? book->Page() : nullptr) page->Choices.front()->Select();
        stage.Run(1);
    }
    ASSERT_TRUE(isDecided());
    for (int days : {3, 6}) // they have left; they are here again, with other bets
    {
        Quit();
        stage.SetUtc(Clocks::UtcNow() + TimeSpan::FromDays(days));
        Begin();
        EXPECT_TRUE(isDecided()) << days;
    }
}
