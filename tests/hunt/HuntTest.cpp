#include "support/Playing.h"

#include "content/records/game/World.h"
#include "content/records/items/Item.h"
#include "content/records/people/Person.h"
#include "content/records/places/Explore.h"
#include "content/records/places/Map.h"
#include "content/records/places/Slot.h"
#include "content/records/recipes/Story.h"
#include "content/store/Collection.h"
#include "engine/core/Time.h"
#include "engine/draw/Screen.h"
#include "engine/letters/Label.h"
#include "hunt/CollectionView.h"
#include "hunt/HuntManager.h"
#include "hunt/HuntStories.h"
#include "island/build/BuildDialView.h"
#include "island/map/ExploreMapView.h"
#include "rules/helpers/LocationExtension.h"
#include "rules/helpers/LockExtension.h"
#include "rules/helpers/PersonExtension.h"
#include "rules/helpers/SlotExtension.h"
#include "rules/language/Gain.h"
#include "rules/managers/LocationManager.h"
#include "rules/stories/Prizes.h"
#include "rules/work/Hourglass.h"
#include "services/outside/Outside.h"
#include "services/reminders/Notifications.h"
#include "story/ChoiceHandler.h"
#include "story/StoryBook.h"
#include "story/StoryChoice.h"
#include "story/StoryManager.h"
#include "story/StoryPage.h"
#include "story/fight/FightView.h"
#include "support/FaultyBackend.h"
#include "ui/game/Game.h"
#include "ui/views/GameMember.h"
#include "ui/widgets/HoldButton.h"

#include <fmt/format.h>

using namespace ThornwakeIsland;
using namespace Engine;
using namespace Logic;
using Data::Collection;

namespace
{

// A player to whom the census has just come. A hunt lasts 12 hours, and the rest after it 3.
class Hunts : public Playing
{
protected:
    ~Hunts() override { Outside::Reset(); }

    void Begin()
    {
        Screen::SetWindow({720, 1280});
        stage.SetUtc(*DateTime::Of(2026, 7, 1));
        Resume();
        stage.Run(3);
        AnswerStories();
    }

    void Resume()
    {
        Outside::Backend = &backend;
        ASSERT_EQ(Start(), "");
        ASSERT_TRUE(stage.RunUntil([] { return Data::Hourglass::IsEnforced(); }, 5));
        stage.Run(2);
    }

    // Tells how things stand: "level 2, tier 1, active 11h", and where somebody is at home.
    static std::string Now()
    {
        const HuntState& state = HuntManager::GetState();
        if (!state.Data) return "no hunts";
        constexpr const char* Names[] = {"nobody knows", "waiting", "active", "over"};
        return fmt::format("level {}, tier {}, {} {}h", state.Data->Level, state.Data->Tier, Names[int(state.Type)],
                           std::lround(state.TimeRemaining.TotalHours()));
    }
    static std::string Home() { return HuntManager::GetCurrentHunt() ? HuntManager::GetCurrentHunt()->Id.Value() : ""; }

    void Pass(double hours)
    {
        stage.SetUtc(Engine::Clocks::UtcNow() + TimeSpan::FromHours(hours));
        Data::Hourglass::EnforceServerTime(true, Engine::Clocks::UtcNow());
        stage.Run(2.5);
    }

    static void Win() { HuntManager::instance->OnWin({.Type = StoryRewardType::Gem, .Chance = 1, .Amount = 15, .Id = "resource_gem"}, {}); }

    FaultyBackend backend;
};

}

TEST_F(Hunts, GoOnForAWeek)
{
    Begin();
    EXPECT_EQ(Now(), "no hunts");
    auto* refuge = Collection::GetObject<Data::Explore>("explore_refuge");
    const Node& condition = *HuntManager::instance->conditionText->Object;
    EXPECT_FALSE(condition.IsActive());
    LocationExtension::Unlock(refuge);
    stage.Run(1);
    EXPECT_TRUE(condition.IsActive()) << "who has come so far reads what leads to the book";
    refuge->Discover->Amount->RawCurrent = refuge->Discover->Amount->Max * 0.2f;
    stage.Run(3);
    EXPECT_TRUE(Collection::World()->UseHunt);
    EXPECT_FALSE(condition.IsActive());
    EXPECT_FALSE(LockExtension::IsLocked(Collection::GetObject("build_collection")));
    AnswerStories();
    EXPECT_EQ(Now(), "level 1, tier 1, active 12h") << "the first one begins at once";

    Screen::SetWindow({560, 960}); // the narrowest one
    GameMember::Find<BuildDialView>()->Open();
    GameMember::Find<BuildDialView>()->Focus(Collection::GetObject<Data::Build>("build_collection"));
    stage.Run(1.5);
    const Node& book = *stage.Find("CollectionView");
    EXPECT_GE(book.AllBelow<CollectableView>().back()->Object->BoundsIn(book).Y, book.LocalRect().Y) << "the book ends before its last row";
    GameMember::Find<BuildDialView>()->Close();
    Screen::SetWindow({720, 1280});
    stage.Run(1.5);

    GameMember::Find<ExploreMapView>()->Select(HuntManager::GetCurrentHunt());
    GameMember::Find<ExploreMapView>()->Refresh();
    stage.Run(1.5);
    EXPECT_TRUE(stage.Sees("hunt stats/TimeStatView")) << "the handle tells how long somebody is at home";

    std::string home = Home();
    int gems = Stock("resource_gem");
    Win();
    EXPECT_EQ(Now(), "level 1, tier 2, active 12h");
    EXPECT_EQ(Home(), home) << "the next question is asked at the same door";
    Pass(4);
    Quit();
    Resume();
    EXPECT_EQ(Now(), "level 1, tier 2, active 8h") << "a restart ends no hunt";
    EXPECT_EQ(Home(), home);
    EXPECT_TRUE(SlotExtension::HasSlot(HuntManager::GetCurrentHunt())) << "nobody else may settle on its place";

    HuntManager::GetCurrentHunt()->SlotId = 9999; // newer content has fewer places
    Quit();
    Resume();
    EXPECT_EQ(Now(), "level 1, tier 2, active 8h");
    EXPECT_TRUE(SlotExtension::HasSlot(HuntManager::GetCurrentHunt())) << "somebody without a place moves to another one";
    Win();
    Win();
    stage.Run(1);
    HuntStories::GainReward({.Type = StoryRewardType::Flag, .Chance = 1, .Amount = 1, .Id = "resource_gem"});
    EXPECT_EQ(Stock("resource_gem"), gems + 3 * 15) << "flags are for pirates to give";
    EXPECT_EQ(Now(), "level 2, tier 1, waiting 3h");
    EXPECT_EQ(HuntManager::GetState().Data->UniqueKills(), 1);
    auto isMet = [](const CollectableView* each) { return each->mainImage->Object->IsActive(); };
    EXPECT_EQ(std::ranges::count_if(stage.Find("CollectionView")->AllBelow<CollectableView>(), isMet), 1) << "the book shows who it was";
    EXPECT_NE(Home(), home) << "somebody else, somewhere else";
    auto lookAtMap = [this](bool isAnnounced)
    {
        ExploreMapView& map = *GameMember::Find<ExploreMapView>();
        stage.Run(1.5);
        EXPECT_EQ(stage.Sees("explore handle/TagHunt"), isAnnounced);
        map.Open();
        stage.Run(4);
        EXPECT_EQ(map.Get(HuntManager::GetCurrentHunt())->Object->WorldPosition() == Vec2(), isAnnounced);
        map.Close();
        stage.Run(2);
    };
    lookAtMap(false); // nobody is at home yet
    auto plan = Notifications::Plan({*Collection::GameData(), Data::Hourglass::ProjectedNow(), Engine::Clocks::UtcNow()});
    EXPECT_EQ(std::ranges::count(plan, Notifications::Ids::Hunt, &Notifications::NotificationInfo::id), 2);

    Pass(1);
    Quit();
    Resume();
    EXPECT_EQ(Now(), "level 2, tier 1, waiting 2h") << "nor does it end a rest";
    HuntManager::RushHalf();
    EXPECT_EQ(Now(), "level 2, tier 1, waiting 1h");
    ExploreMapView& map = *GameMember::Find<ExploreMapView>();
    map.Select(HuntManager::GetCurrentHunt());
    map.Refresh();
    stage.Run(1.5);
    map.Refresh(); // as every second, while workshops yield something
    stage.Run(0.1);
    EXPECT_TRUE(stage.Sees("enemy stats/RushStatView/rush")) << "the button for the next hunt stays where it is";
    HuntManager::RushFull();
    EXPECT_EQ(Now(), "level 2, tier 1, active 12h");
    lookAtMap(true);
    home = Home();
    Pass(12.5);
    EXPECT_EQ(Now(), "level 2, tier 1, waiting 3h") << "nobody came: nothing is lost";
    EXPECT_NE(Home(), home);

    Pass(3.5);
    Win();
    backend.Hold();
    stage.Pause(true);
    stage.Pause(false);
    stage.Run(2);
    EXPECT_FALSE(LockExtension::IsBlacklisted(HuntManager::GetCurrentHunt())) << "nobody is sent away while the server thinks";
    backend.Release();
    stage.Run(1);
    stage.SetNetwork(Network::None);
    stage.Run(3);
    EXPECT_EQ(HuntManager::GetState().Type, HuntStateType::None);
    EXPECT_TRUE(LockExtension::IsBlacklisted(HuntManager::GetCurrentHunt())) << "who is offline can't go there";
    stage.SetNetwork(Network::Local);
    stage.Run(8);
    EXPECT_EQ(Now(), "level 2, tier 2, active 11h");
    EXPECT_FALSE(LockExtension::IsBlacklisted(HuntManager::GetCurrentHunt()));

    Quit();
    stage.SetUtc(Engine::Clocks::UtcNow() + TimeSpan::FromDays(3));
    Resume();
    EXPECT_EQ(Now(), "level 1, tier 1, active 12h") << "begun and not finished: back to the first level; and the next one has come";
}

// Sent from the map, told in the logbook, and fought: three questions at one door.
TEST_F(Hunts, AreFoughtByWhoeverIsSent)
{
    Begin();
    Collection::World()->UseHunt = true;
    HuntManager::instance->Load();
    stage.Run(3);
    AnswerStories();
    auto* adam = Collection::GetObject<Data::Person>("person_adam");
    PersonExtension::FindSkill(adam, Data::SkillType::Fight)->RawCurrent = 500;
    adam->Energy->Max = adam->Energy->RawCurrent = 5000;

    auto& map = *LocationManager<Data::Explore>::Instance();
    std::string home = Home();
    ASSERT_TRUE(map.CanAssign(HuntManager::GetCurrentHunt(), adam));
    map.Assign(HuntManager::GetCurrentHunt(), adam);
    auto isOver = [] { return HuntManager::GetState().Data->UniqueKills() == 1; };
    for (double end = Time::Now() + 300; !isOver() && Time::Now() < end; stage.Run(0.2))
    {
        const StoryBook* book = StoryManager::instance->Current();
        std::shared_ptr<StoryPage> page = book ? book->Page() : nullptr;
        const Node& attack = *FightView::instance->attack->Object;
        Vec2 place = attack.ToWorld(attack.LocalRect().Center());
        if (FightView::instance->IsVisible())
        {
            stage.Press(place);
            stage.Run(0.1);
            stage.Release();
        }
        else if (page)
            page->Choices.front()->Select();
    }
    stage.Run(2);
    EXPECT_EQ(Now(), "level 2, tier 1, waiting 3h");
    EXPECT_NE(Home(), home);
    EXPECT_FALSE(map.CanAssign(HuntManager::GetCurrentHunt(), adam)) << "nobody is at home";
}

// Whoever writes the story of a fight needn't say what it gives.
TEST_F(Hunts, GoOnAfterAPlainAnswer)
{
    Begin();
    Collection::World()->UseHunt = true;
    HuntManager::instance->Load();
    stage.Run(3);
    AnswerStories();
    ChoiceHandler handler;
    auto answer = [&](const char* text)
    {
        auto document = std::make_shared<pugi::xml_document>();
        document->load_string(text);
        StoryElement element{document, document->first_child()};
        Data::Base* story = HuntManager::GetCurrentHunt()->Stories[0];
        StoryManager::onChoice.Raise(*handler.Create(element, element.Node, story));
        return Now();
    };
    EXPECT_EQ(answer("<choice><meta key='pirates' id='1'/></choice>"), "level 1, tier 1, active 12h") << "it is meant for others";
    EXPECT_EQ(answer("<choice><escape/></choice>"), "level 1, tier 1, active 12h");
    EXPECT_EQ(answer("<choice/>"), "level 1, tier 2, active 12h");
    EXPECT_TRUE(LocationExtension::HasStories(HuntManager::GetCurrentHunt()));
}

// The next question follows at once, and a full store is nothing to lie over it.
TEST_F(Hunts, TellAfterTheStoryWhatFoundNoRoom)
{
    Begin();
    Gain::Parse("<gain><story id='story_larder_badger' origin='explore_beach'/></gain>", nullptr);
    ASSERT_TRUE(stage.RunUntil([] { return StoryManager::instance->Current(); }, 10));
    SetStock("resource_food", Collection::GetObject<Data::Item>("resource_food")->Amount->Max);
    Prizes::Give({.Type = StoryRewardType::Resource, .Chance = 1, .Amount = 28, .Id = "resource_food"}, "Hunt");
    stage.Run(1);
    EXPECT_FALSE(stage.Sees("toasts/ToastItem"));
    AnswerByLuck();
    EXPECT_TRUE(stage.RunUntil([&] { return stage.TextOf("toasts/ToastItem").find("no room for 28") != std::string::npos; }, 5));
}

TEST_F(Hunts, NeedRoom)
{
    Begin();
    auto free = Collection::CookBook()->Map->DynamicSlots;
    std::vector<Data::Slot*> taken;
    for (const auto& [number, slot] : free)
        if (SlotExtension::CanOwn(slot)) taken.push_back(slot);
    for (Data::Slot* slot : taken) slot->Owner = Collection::GetObject("explore_beach");
    Collection::World()->UseHunt = true;
    HuntManager::instance->Load();
    stage.Run(3);
    EXPECT_EQ(Home(), "") << "there is no hunt then, and the game goes on";
    EXPECT_TRUE(Game::IsReady());
    for (Data::Slot* slot : taken) slot->Owner = nullptr;
    Pass(12.5);
    EXPECT_NE(Home(), "");
}
