#include "content/records/Amount.h"
#include "content/records/game/World.h"
#include "content/records/places/Explore.h"
#include "content/records/recipes/Story.h"
#include "content/store/Collection.h"
#include "engine/core/Stage.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/RawImage.h"
#include "engine/input/Onlooker.h"
#include "engine/letters/Label.h"
#include "game/CardDrag.h"
#include "island/map/ExploreMapView.h"
#include "island/map/MapVisitor.h"
#include "island/people/PeopleView.h"
#include "rules/helpers/LocationExtension.h"
#include "rules/managers/ExploreManager.h"
#include "rules/wants/Wants.h"
#include "rules/work/Work.h"
#include "scenes/Subjects.h"
#include "scenes/island/Canvases.h"
#include "scenes/templates/Effects.h"
#include "scenes/templates/Stats.h"
#include "scenes/templates/Widgets.h"
#include "services/social/FriendIslands.h"
#include "services/social/SocialManager.h"
#include "support/Island.h"
#include "ui/motion/EnemyAnimation.h"
#include "ui/views/GameMember.h"
#include "ui/views/Tag.h"

using namespace Engine;

namespace ThornwakeIsland
{

// The map and the people's cards, with a small island: who has seen the whole bay can see the hill from there.
class Map : public Island
{
protected:
    class Hand : public Component
    {
    public:
        CardDrag Drag;
        void OnLateFrame() override { Drag.LateStep(); }
    };

    Map()
    {
        Start(Compile(R"(
            <person id='person_al'><energy current='50' max='50'/><skill type='explore' current='3' max='10'/></person>
            <explore id='bay'><discover><amount max='3'/><duration seconds='10'/></discover></explore>
            <explore id='hill'><discover><amount max='30'/><duration seconds='10'/></discover></explore>
            <explore id='cove'><discover><amount max='30'/><duration seconds='10'/></discover></explore>
            <explore id='cliff'><discover><amount max='30'/><cost><itemAmount id='food' max='5'/></cost></discover></explore>
            <want id='w'><trigger><one id='bay'/></trigger><gain><unlock><one id='hill'/></unlock></gain></want>
            <init><unlock><one id='bay'/><one id='person_al'/></unlock></init>)",
                      40, 1,
                      "<map><objectgroup name='fixedSlots'><object name='bay' x='700' y='1300'/><object name='hill' x='900' y='1100'/>"
                      "<object name='cove' x='800' y='1300'/></objectgroup><objectgroup name='dynamicSlots'><object x='740' y='1320'/>"
                      "<object x='760' y='1280'/><object x='920' y='1140'/><object x='1500' y='300'/></objectgroup></map>"));
        RegisterTemplates();
        stage.Add("island",
                  [](Node& root)
                  {
                      auto camera = [&](const char* name) { return &root.AddChild(name).Add<Camera>(); };
                      IslandScreen::Cameras cameras{camera("main"), camera("map"), nullptr};
                      cameras.Map->SetEnabled(false);
                      IslandScreen::AddMap(root, cameras);
                      IslandScreen::AddPeople(root, cameras);
                      AddEffects(root);
                      root.Add<Logic::ExploreManager>();
                      root.Add<Hand>();
                  });
        map = GameMember::Find<ExploreMapView>();
        GameMember::InitAll();
        GameMember::LoadAll();
        stage.Find("island")->Get<Hand>()->Drag.ListenTo(*GameMember::Find<PeopleView>());
        stage.Run(2);
    }

    static Data::Explore* Site(const char* id) { return Data::Collection::GetObject<Data::Explore>(id); }

    void Open()
    {
        stage.Tap(*stage.Find("explore handle"));
        stage.Run(1.5);
    }

    // Until the second's step has ended the work.
    void Work(double seconds)
    {
        Logic::Work::SendAll();
        stage.Run(seconds);
        Logic::Work::Tick();
        stage.Run(1);
    }

    Stage stage;
    ExploreMapView* map = nullptr;
};

TEST_F(Map, WhoIsDroppedOnTheHandleFindsANewPlaceThatTheMapThenShows)
{
    stage.Press(GameMember::Find<PeopleView>()->Object->WorldPosition());
    stage.Move(stage.Find("explore handle")->ToWorld({0, 30}), 0.3);
    stage.Run(1.2);
    EXPECT_TRUE(stage.Sees("Explore"));
    stage.Release();
    stage.Run(0.5);
    ASSERT_EQ(Describe("person_al"), "person_al open at bay 50/50 3/10");

    Work(10);
    EXPECT_TRUE(Site("hill")->IsNew);
    EXPECT_TRUE(stage.Sees("explore handle/TagNormal"));
    Open();
    ExploreView* hill = map->Get(Site("hill"));
    EXPECT_LT(hill->image->Object->Scale().X, 1); // it isn't shown before the map has flown there
    stage.Run(3);
    EXPECT_EQ(hill->image->Object->Scale().X, 1);
    EXPECT_EQ(hill->Object->WorldPosition(), Vec2());
    EXPECT_FALSE(stage.Sees("explore handle/TagNormal"));

    EXPECT_TRUE(stage.Sees("tags/TagNormal"));
    stage.Press(hill->image->Object->WorldPosition());
    stage.Run(0.5);
    stage.Release();
    EXPECT_FALSE(stage.Sees("tags/TagNormal"));
    EXPECT_EQ(map->handleView->Model(), Site("hill"));
}

TEST_F(Map, ItsHandleOffersToHurryWorkAlsoRightAfterItShowedAPrice)
{
    Logic::Work::Add(Site("bay"), Data::Collection::GetObject<Data::Person>("person_al"));
    Logic::Work::SendAll();
    stage.Run(1);
    ASSERT_TRUE(stage.Sees("RushStatView/rush"));
    for (const char* site : {"cliff", "bay"}) map->handleView->SetModel(Site(site));
    stage.Run(1);
    EXPECT_TRUE(stage.Sees("RushStatView/rush"));
}

TEST_F(Map, AFingerOnTheMapEndsTheFlightToANewPlace)
{
    Play("<unlock><one id='hill'/></unlock>");
    Site("hill")->IsNew = true;
    Open();
    stage.Run(0.5);
    stage.Press({100, -100});
    Vec2 place = map->content->Position();
    stage.Run(1);
    stage.Release();
    EXPECT_EQ(map->content->Position(), place);
    EXPECT_EQ(map->Get(Site("hill"))->image->Object->Scale().X, 1);
}

static Routine ShowNews(bool* isNew)
{
    *isNew = false;
    co_return;
}

// A raft with something new on it, which goes before what else is new.
TEST_F(Map, KnowsOfAVisitorWhatThatTells)
{
    constexpr Vec2 Place{1500, -300};
    Node& raft = map->content->AddChild("raft");
    raft.SetAnchors({0, 1}, {0, 1});
    raft.SetPosition(Place);
    bool isNew = true;
    auto uncover = [](RevealedArea& seen) { seen.AddIsle({1500, 300}, 200); };
    MapVisitor::Join(&raft, {.Uncover = uncover,
                             .NewsAt = [&] { return isNew ? &raft : nullptr; },
                             .ShowNews = [&] { return ShowNews(&isNew); },
                             .MustBeWanted = [](const Data::Explore& site) { return site.Id == "bay"; },
                             .Describe = [](const Data::Explore&, PlaceWords& words) { words.Name += " AND RAFT"; }});
    Play("<unlock><one id='hill'/></unlock>");
    Site("hill")->IsNew = true;
    map->UpdateFogOfWar();
    EXPECT_TRUE(map->IsClear({1500, 300}));

    Open();
    stage.Run(0.5);
    EXPECT_EQ(map->Get(Site("hill"))->image->Object->Scale().X, 1) << "it waits for another time";
    stage.Press({100, -100}); // that doesn't end the flight
    stage.Release();
    stage.Run(3);
    EXPECT_FALSE(isNew);
    EXPECT_LT(raft.WorldPosition().Length(), 1);

    map->handleView->Refresh();
    EXPECT_NE(map->handleView->nameText->Content().find("AND RAFT"), std::string::npos);
    map->Select(Site("hill"));
    map->Refresh();
    stage.Run(0.1);
    Play("<lock><one id='hill'/></lock><unlock><one id='cove'/></unlock>");
    map->Refresh();
    stage.Run(0.1);
    EXPECT_EQ(map->CurrentModel(), Site("cove")) << "the map doesn't choose the bay by itself";
    raft.Destroy();
    stage.Run(0.1);
    map->UpdateFogOfWar();
    map->handleView->Refresh();
    EXPECT_FALSE(map->IsClear({1500, 300}));
    EXPECT_EQ(map->handleView->nameText->Content().find("AND RAFT"), std::string::npos);
}

TEST_F(Map, LiesOpenWithoutItsFog)
{
    constexpr Vec2 OutAtSea{1500, 300};
    EXPECT_FALSE(map->IsClear(OutAtSea));
    map->SetFogOfWar(false);
    EXPECT_TRUE(map->IsClear(OutAtSea));
    EXPECT_FALSE(map->terrain->Material);
    map->SetFogOfWar(true);
    EXPECT_FALSE(map->IsClear(OutAtSea));
    EXPECT_TRUE(map->terrain->Material);
}

TEST_F(Map, FollowsFingersAndChoosesThePlaceThatIsTapped)
{
    Play("<unlock><one id='hill'/><one id='cove'/></unlock>");
    for (const char* id : {"hill", "cove"}) Site(id)->IsNew = false;
    stage.Run(0.1);
    Open();
    EXPECT_EQ(map->CurrentModel(), Site("bay"));
    Vec2 before = map->Get(Site("bay"))->Object->WorldPosition();

    // A drag that begins on a marker only moves the map; a long press chooses the place, and a tap also closes the map.
    Vec2 cove = map->Get(Site("cove"))->image->Object->WorldPosition();
    stage.Press(cove);
    stage.Move(cove - Vec2{60, 20}, 0.1);
    EXPECT_EQ(map->Get(Site("bay"))->Object->WorldPosition(), before - Vec2(60, 20));
    stage.Release();
    stage.Run(1);
    EXPECT_EQ(map->CurrentModel(), Site("bay"));
    EXPECT_EQ(map->handleView->Model(), Site("bay"));
    stage.Press(map->Get(Site("cove"))->image->Object->WorldPosition());
    stage.Run(0.5);
    stage.Release();
    stage.Run(1);
    EXPECT_EQ(map->CurrentModel(), Site("cove"));
    EXPECT_TRUE(map->IsOpen());
    stage.Tap(*map->Get(Site("bay"))->image->Object);
    stage.Run(2);
    EXPECT_EQ(map->handleView->Model(), Site("bay"));
    EXPECT_FALSE(map->IsOpen());

    // The place that was chosen stands in the middle the next time, and the wheel pinches around the pointer.
    Open();
    EXPECT_LT(map->Get(Site("bay"))->Object->WorldPosition().Length(), 60);
    stage.pointers.PostWheel(Screen::PixelSize() / 2, -2);
    stage.Run(1);
    EXPECT_LT(map->content->Scale().X, 0.9f);
}

TEST_F(Map, ATapOnTheMarkOfANewPlaceIsOneOnThePlace)
{
    Play("<unlock><one id='hill'/><one id='cove'/></unlock>");
    Site("cove")->IsNew = true;
    stage.Run(0.1);
    Open();
    stage.Run(4);
    auto mark = [&] { return map->Get(Site("cove"))->GetTagParent()->GetBelow<Tag>(); };
    ASSERT_TRUE(mark());
    Vec2 at = mark()->containerTransform->WorldPosition();
    stage.Press(at);
    stage.Move(at - Vec2{30, 0}, 0.2);
    stage.Release();
    stage.Run(1);
    EXPECT_NE(map->CurrentModel(), Site("cove")) << "the map was moved";
    ASSERT_TRUE(mark());

    stage.Press(mark()->containerTransform->WorldPosition());
    stage.Release();
    stage.Run(1);
    EXPECT_EQ(map->CurrentModel(), Site("cove"));
    EXPECT_FALSE(map->IsOpen());
    EXPECT_FALSE(mark());
}

TEST_F(Map, PinchingChoosesNothing)
{
    Play("<unlock><one id='hill'/><one id='cove'/></unlock>");
    stage.Run(0.1);
    Open();
    map->Select(Site("hill"));
    map->Focus(Site("hill"));
    struct Case
    {
        const char* Name;
        const char* Second; // where the second finger lands
        Vec2 Beside;
        int Leaves; // first
        Pointers::Kind How;
    };
    using enum Pointers::Kind;
    for (const Case& c :
         {Case{"the first leaves first", "bay", {}, 1, Release}, Case{"the second leaves first", "bay", {}, 2, Release},
          Case{"both on one place", "cove", {4, 4}, 1, Release}, Case{"one beside all places", "cove", {0, -60}, 1, Release},
          Case{"the system takes them away", "bay", {}, 1, Lost}})
    {
        Site("cove")->IsNew = true;
        auto reach = [&](const char* id) { return Onlooker().Reach(*map->Get(Site(id))->image->Object); };
        Vec2 fingers[] = {reach("cove"), reach(c.Second) + c.Beside};
        stage.pointers.Post(Press, fingers[0], 1);
        stage.pointers.Post(Press, fingers[1], 2);
        stage.Run(0.1);
        EXPECT_EQ(stage.pointers.All().size(), 2u);
        fingers[1] += {9, 9};
        stage.pointers.Post(Move, fingers[1], 2);
        stage.Run(0.1);
        for (int finger : {c.Leaves, 3 - c.Leaves})
        {
            stage.pointers.Post(c.How, fingers[finger - 1], finger);
            stage.Run(0.1);
        }
        stage.Run(1);
        EXPECT_EQ(map->CurrentModel(), Site("hill")) << c.Name;
        EXPECT_EQ(map->handleView->Model(), Site("hill")) << c.Name;
        EXPECT_TRUE(Site("cove")->IsNew) << c.Name;
        EXPECT_TRUE(map->IsOpen()) << c.Name;
    }
}

TEST_F(Map, RemembersTheChosenPlaceUntilItCloses)
{
    Play("<unlock><one id='hill'/></unlock>");
    stage.Run(0.1);
    map->Select(Site("hill"));
    map->Refresh();
    stage.Run(0.1);
    EXPECT_EQ(map->handleView->Model(), Site("hill"));
    Site("cove")->IsNew = true;
    Play("<lock><one id='hill'/></lock><unlock><one id='cove'/></unlock>");
    stage.Run(0.1);
    EXPECT_EQ(map->handleView->Model(), Site("bay"));
    EXPECT_TRUE(Site("cove")->IsNew);
}

TEST_F(Map, WhatAStoryHasWaitingStandsThereInsteadOfTheMarker)
{
    for (const char* waiting : {"<fight><enemy id='person_al'/></fight>", "<garden><levels type='Winter'/></garden>"})
    {
        SCOPED_TRACE(waiting);
        bool isFight = std::string_view(waiting).starts_with("<fight>");
        auto* story = New<Data::Story>();
        story->Content = "<story id='s'><choice>" + std::string(waiting) + "</choice></story>";
        Logic::LocationExtension::AddStory(Site("bay"), story);
        map->Refresh();
        stage.Run(0.1);
        ExploreView* bay = map->Get(Site("bay"));
        EXPECT_FALSE(bay->image->Enabled());
        EXPECT_TRUE(bay->Object->GetBelow<EnemyAnimation>());
        if (!isFight) EXPECT_TRUE(map->handleView->storyImage->Enabled());
        EXPECT_EQ(stage.Sees("explore handle/card/opponent/enemy stats/SkillView"), isFight);
        EXPECT_FALSE(stage.Sees("explore handle/card/stats"));

        Logic::LocationExtension::RemoveStory(Site("bay"), story);
        map->Refresh();
        stage.Run(2);
        EXPECT_TRUE(bay->image->Enabled());
        EXPECT_FALSE(bay->Object->GetBelow<EnemyAnimation>());
        EXPECT_FALSE(stage.Sees("explore handle/card/opponent/enemy stats/SkillView"));
        EXPECT_TRUE(stage.Sees("explore handle/card/stats"));
    }
}

// Maud has been to the bay, Cora also to the hill and to somewhere that this island doesn't have. A third friend has an id that
// is none.
TEST_F(Map, FriendsHaveIslandsNearWhereTheyHaveBeen)
{
    stage.Add("network", [](Node& node) { node.Add<SocialManager>(); });
    SocialManager& network = *SocialManager::instance;
    network.AddFriend(ConnectionType::SOCIAL, "maud").locations = {"bay"};
    network.AddFriend(ConnectionType::SOCIAL, "cora").locations = {"bay", "hill", "moon"};
    network.AddFriend(ConnectionType::SOCIAL, "'/><one id='hill").locations = {"bay"};
    map->Load(); // the network was there first
    auto placeOf = [&](const char* id)
    {
        ExploreView* marker = map->Get(Site(id));
        return marker && marker->Object->IsShown() ? marker->Object->Position() : Vec2{};
    };

    Open();
    EXPECT_EQ(Data::Collection::GetGroup<Data::FriendExplore>("explore").size(), 2u);
    Vec2 maud = placeOf("explore_social_1_maud"), cora = placeOf("explore_social_1_cora");
    EXPECT_LT((maud - Vec2{700, -1300}).Length(), 100);
    EXPECT_EQ(cora, Vec2(920, -1140));
    for (const FriendConnection* person : network.GetFriends(ConnectionType::SOCIAL))
        EXPECT_EQ(FriendIslands::IsInSight(*person), person->connectionId == "maud") << person->connectionId;

    // They stay where they are, also in the next game; and they move on with their friend.
    for (int i = 0; i < 5; ++i)
    {
        map->Refresh();
        network.onFriendsUpdate.Raise();
        stage.Run(0.1);
    }
    EXPECT_EQ(placeOf("explore_social_1_maud"), maud);
    EXPECT_EQ(Logic::Wants::WantCount("explore_social_1_maud"), 9);
    network.GetFriend(ConnectionType::SOCIAL, "cora")->locations = {"hill", "bay"};
    map->Refresh();
    stage.Run(0.1);
    EXPECT_LT((placeOf("explore_social_1_cora") - Vec2{700, -1300}).Length(), 100);
    EXPECT_NE(placeOf("explore_social_1_cora"), maud);

    map->Select(Site("explore_social_1_maud"));
    map->Refresh();
    stage.Run(0.1);
    EXPECT_EQ(map->handleView->Model(), Site("explore_social_1_maud"));
    Data::Collection::RemoveObject(Site("explore_social_1_maud"));
    stage.Run(0.1);
    EXPECT_EQ(map->handleView->Model(), Site("bay"));
}

struct StageCase
{
    const char* What;
    float Discovered; // of 10
    bool IsSearched;
    float Parts;
    ExploreStage WithoutParts, WithParts; // in a world that doesn't use parts yet, and in one that does
};

TEST_F(Map, MarkersTellWhatIsLeftToDo)
{
    using enum ExploreStage;
    for (const StageCase& c : {
             StageCase{"not discovered", 4, false, 0, Discover, Discover},
             StageCase{"not discovered, with parts", 4, false, 1, Discover, Discover},
             StageCase{"discovered", 10, false, 0, Search, Completed},
             StageCase{"discovered, with parts", 10, false, 1, None, None},
             StageCase{"searched", 10, true, 1, Search, Search},
             StageCase{"searched to the end", 10, true, 0, None, Completed},
         })
    {
        Start(Compile("<explore id='site'><discover><amount max='10'/></discover>"
                      "<search><parts><itemAmount id='food' current='1'/></parts></search></explore>"));
        Data::Explore* site = Site("site");
        site->Discover->Amount->RawCurrent = c.Discovered;
        site->Search->Parts.First()->RawCurrent = c.Parts;
        site->Discover->Lock->State = c.IsSearched;
        site->Search->Lock->State = !c.IsSearched;
        Data::Collection::World()->UseParts = false;
        EXPECT_EQ(StageOf(site), c.WithoutParts) << c.What;
        Data::Collection::World()->UseParts = true;
        EXPECT_EQ(StageOf(site), c.WithParts) << c.What;
    }
}

}
