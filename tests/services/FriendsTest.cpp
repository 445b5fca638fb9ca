#include "support/Playing.h"

#include "content/records/Amount.h"
#include "content/records/people/Person.h"
#include "content/records/places/Explore.h"
#include "content/records/recipes/Story.h"
#include "content/store/Collection.h"
#include "engine/device/Disk.h"
#include "engine/device/Files.h"
#include "engine/device/Preferences.h"
#include "engine/draw/pictures/Bitmap.h"
#include "engine/letters/Label.h"
#include "engine/letters/Marks.h"
#include "island/map/ExploreHandleView.h"
#include "island/map/ExploreMapView.h"
#include "rules/helpers/LockExtension.h"
#include "rules/settings/Addresses.h"
#include "rules/work/Hourglass.h"
#include "rules/work/Work.h"
#include "services/outside/FolderNetwork.h"
#include "services/social/FriendIslands.h"
#include "services/social/SocialConnection.h"
#include "services/social/SocialManager.h"
#include "shell/StartOver.h"
#include "support/PretendNetwork.h"
#include "ui/views/GameMember.h"

#include <gmock/gmock.h>

using namespace Engine;
using namespace ThornwakeIsland;
using Data::Collection;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::Not;
using testing::UnorderedElementsAre;

namespace
{

// The whole game, with a network where the player knows Maud and Cora.
class FriendsIslandsInTheGame : public Playing
{
protected:
    FriendsIslandsInTheGame()
    {
        Outside::Social = &network;
        network.FriendsJson = R"({"data":[{"id":"maud","name":"<b>Maud</b>"},{"id":"cora","name":"Cora",
            "picture":{"data":{"url":"https://pictures/cora","is_silhouette":false}}}]})";
        std::string file = testing::TempDir() + "cora.png", picture;
        EXPECT_TRUE(Bitmap::Placeholder(50, 50).Save(file));
        EXPECT_FALSE(Disk::Real().Read(file, picture));
        stage.Answer("https://pictures/", picture);
        Preferences::Set("is_fb_connected", 1);
        Preferences::Save();
        stage.Answer(Addresses::Friends, R"({"error":0,"players":[
            {"connection":1,"connectionId":"maud","locations":["explore_beach"]},
            {"connection":1,"connectionId":"cora","locations":["explore_beach","explore_ridge","explore_of_another_island"]}]})");
    }
    ~FriendsIslandsInTheGame() override { Outside::Reset(); }

    static Data::FriendExplore* IslandOf(const std::string& person)
    {
        return Collection::GetObject<Data::FriendExplore>("explore_social_1_" + person);
    }

    // The network lists these, and they have all found the beach.
    void Know(const std::vector<std::string>& people)
    {
        std::string friends, players;
        for (const std::string& person : people)
        {
            const char* comma = friends.empty() ? "" : ",";
            friends += comma + ("{\"id\":\"" + person + "\"}");
            players += comma + ("{\"connection\":1,\"connectionId\":\"" + person + "\",\"locations\":[\"explore_beach\"]}");
        }
        network.FriendsJson = "{\"data\":[" + friends + "]}";
        stage.Answer(Addresses::Friends, "{\"error\":0,\"players\":[" + players + "]}");
    }

    // Starts the game, opens the map, and leaves again. Answers whose island is seen there.
    std::vector<std::string> Neighbours()
    {
        EXPECT_EQ(Start(), "");
        stage.Run(3);
        AnswerStories();
        GameMember::Find<ExploreMapView>()->Open();
        stage.Run(9);
        std::vector<std::string> seen;
        for (auto* island : Collection::GetGroup<Data::FriendExplore>("explore"))
            if (ExploreView* marker = GameMember::Find<ExploreMapView>()->Get(island); marker && marker->Object->IsShown())
                seen.push_back(island->Id.Value().substr(std::string("explore_social_1_").size()));
        Quit();
        return seen;
    }

    // Somebody finds the rest of it. Answers what is told there.
    std::vector<std::string> Explore(Data::FriendExplore* island)
    {
        auto* adam = Collection::GetObject<Data::Person>("person_adam");
        island->Discover->Amount->RawCurrent = island->Discover->Amount->Max - 1;
        Logic::Work::Add(island, adam);
        Logic::Work::Send(island);
        Data::Hourglass::AddOffset(TimeSpan::FromMinutes(51));
        stage.Run(3);
        std::vector<std::string> told;
        for (const Data::Story* story : island->Stories) told.push_back(story->Id.Value());
        AnswerStories();
        return told;
    }

    PretendNetwork network;
};

}

TEST_F(FriendsIslandsInTheGame, TellTheirStoriesAndStayWhereTheyAre)
{
    ASSERT_EQ(Start(), "");
    stage.Run(3);
    AnswerStories();
    Data::FriendExplore *maud = IslandOf("maud"), *cora = IslandOf("cora");
    ASSERT_TRUE(maud && cora);
    GameMember::Find<ExploreMapView>()->Open();
    stage.Run(9);
    ExploreView* marker = GameMember::Find<ExploreMapView>()->Get(maud);
    ASSERT_TRUE(marker && marker->Object->IsShown());
    Vec2 place = marker->Object->Position();
    for (Data::FriendExplore* island : {maud, cora})
        EXPECT_TRUE(GameMember::Find<ExploreMapView>()->Get(island)->Object->Find("stamp/friend")->IsShown()) << "a face";
    GameMember::Find<ExploreMapView>()->Select(maud);
    GameMember::Find<ExploreMapView>()->Focus(marker);
    GameMember::Find<ExploreMapView>()->Close();
    stage.Run(2);
    EXPECT_THAT(Marks::Plain(GameMember::Find<ExploreMapView>()->handleView->nameText->Content()), HasSubstr("<b>Maud</b>"));
    EXPECT_THAT(Explore(maud), UnorderedElementsAre("story_friend_gift_1", "story_bee_box_part_1", "story_friend_fight_1"));

    // Without the network they are still there, and can be explored.
    Quit();
    Outside::Reset();
    ASSERT_EQ(Start(), "");
    stage.Run(3);
    marker = GameMember::Find<ExploreMapView>()->Get(IslandOf("maud"));
    ASSERT_TRUE(marker);
    EXPECT_EQ(marker->Object->Position(), place);
    EXPECT_THAT(Explore(IslandOf("cora")), UnorderedElementsAre("story_friend_gift_2", "story_bee_box_part_2", "story_friend_fight_2"));
}

// As on another device that has fetched the player's game.
TEST_F(FriendsIslandsInTheGame, GetTheirFacesAsSoonAsThePlayerConnects)
{
    Know({"maud"});
    EXPECT_THAT(Neighbours(), ElementsAre("maud"));
    Preferences::Set("is_fb_connected", 0);
    network.LoggedIn = false;
    network.Proof = ""; // and nothing else brings the map up to date
    ASSERT_EQ(Start(), "");
    stage.Run(3);
    AnswerStories();
    GameMember::Find<ExploreMapView>()->Open();
    stage.Run(9);
    auto hasFace = [] { return GameMember::Find<ExploreMapView>()->Get(IslandOf("maud"))->Object->Find("stamp/friend")->IsShown(); };
    EXPECT_FALSE(hasFace());
    SocialManager::GetConnection<SocialConnection>()->Connect();
    stage.Run(1);
    EXPECT_TRUE(hasFace());
}

// Near the beach there is room for four islands.
TEST_F(FriendsIslandsInTheGame, MakeRoomWhenTheirFriendsHaveLeft)
{
    Know({"ann", "ben", "cleo", "dan"});
    EXPECT_THAT(Neighbours(), UnorderedElementsAre("ann", "ben", "cleo", "dan"));
    Know({"ida"});
    EXPECT_THAT(Neighbours(), ElementsAre("ida")) << "nobody was ever at the others'";

    ASSERT_EQ(Start(), "");
    IslandOf("ida")->Discover->Amount->RawCurrent = 7; // somebody was there
    Quit();
    Know({});
    EXPECT_THAT(Neighbours(), ElementsAre("ida")) << "nobody needs the place";
    Know({"ann", "ben", "cleo", "dan"});
    EXPECT_THAT(Neighbours(), UnorderedElementsAre("ann", "ben", "cleo", "dan"));
    Know({"ida"});
    EXPECT_THAT(Neighbours(), ElementsAre("ida"));
    ASSERT_EQ(Start(), "");
    EXPECT_EQ(IslandOf("ida")->Discover->Amount->RawCurrent, 7);
}

TEST_F(FriendsIslandsInTheGame, AreSaidToBeOnTheMapWhenTheyAre)
{
    Know({"ann", "ben", "cleo", "dan", "eve", "finn"});
    const size_t seen = Neighbours().size();
    ASSERT_EQ(Start(), "");
    stage.Run(3);
    auto isSaidToBe = [](const FriendConnection* person) { return FriendIslands::IsInSight(*person); };
    EXPECT_EQ(size_t(std::ranges::count_if(SocialManager::GetFriends(), isSaidToBe)), seen) << "there is no room for all of them";
}

TEST_F(FriendsIslandsInTheGame, StayUntilItIsKnownWhereTheirFriendsAre)
{
    stage.Answer(Addresses::Friends, R"({"error":0,"players":[{"connection":1,"connectionId":"cora","locations":["explore_palms"]}]})");
    ASSERT_EQ(Start(), "");
    stage.Run(3);
    const int place = IslandOf("cora")->SlotId; // far from the beach
    Quit();
    stage.Answer(Addresses::Friends, "{");
    Neighbours();
    ASSERT_EQ(Start(), "");
    EXPECT_EQ(IslandOf("cora")->SlotId, place);
}

// ---- With a folder in the network's place ----

TEST_F(Playing, TellsFriendsInAFolderWhereThePlayerIs)
{
    constexpr const char* Drive = "/drive";
    Files::Steps().MakeFolder(Drive);
    FolderNetwork network(Drive);
    Outside::Social = &network;
    Outside::Friends = &network;
    Preferences::Set("is_fb_connected", 1);
    Preferences::Save();
    auto read = [&]
    {
        stage.Run(1);
        std::string all;
        for (const FileInfo& file : Files::List(Drive)) Files::Read(std::string(Drive) + "/" + file.Name, all);
        return all;
    };

    ASSERT_EQ(Start(), "");
    EXPECT_THAT(read(), HasSubstr("explore_beach"));
    EXPECT_THAT(read(), Not(HasSubstr("explore_ridge")));
    Logic::LockExtension::Unlock(Collection::GetObject("explore_ridge"));
    EXPECT_THAT(read(), HasSubstr("explore_ridge"));
    const std::string name = Files::List(Drive).front().Name;

    SocialManager::instance->SaveProgress();
    SocialManager::GetConnection<SocialConnection>()->Logout();
    EXPECT_EQ(read(), "") << "what still waited to be saved isn't";

    SocialManager::GetConnection<SocialConnection>()->Connect();
    EXPECT_NE(read(), "");
    Quit();
    StartOver::Begin();
    ASSERT_EQ(Start(), "");
    EXPECT_THAT(read(), Not(HasSubstr("explore_ridge")));
    EXPECT_THAT(Files::List(Drive), ElementsAre(testing::Field(&FileInfo::Name, name))) << "the same friend begins anew";

    Files::WriteWhole(std::string(Drive) + "/otto.friend", R"({"name":"Otto"})");
    Quit();
    ASSERT_EQ(Start(), "");
    stage.Run(1);
    Quit();
    constexpr const char* Other = "/other";
    Files::Steps().MakeFolder(Other);
    FolderNetwork moved(Other);
    Outside::Social = &moved;
    Outside::Friends = &moved;
    ASSERT_EQ(Start(), "");
    stage.Run(1);
    EXPECT_THAT(Files::List(Other), ElementsAre(testing::Field(&FileInfo::Name, name))) << "the first to move finds it empty";
    Quit();
    Outside::Reset();
}

// Each island tells one story of each chain, also when people come home from all of them at once.
TEST_F(FriendsIslandsInTheGame, TellTheirStoriesAlsoAtTheSameTime)
{
    Know({"maud", "cora", "ida"});
    ASSERT_EQ(Start(), "");
    stage.Run(3);
    AnswerStories();
    for (auto [owner, person] : {std::pair("maud", "person_adam"), {"cora", "person_robert"}, {"ida", "person_maud"}})
    {
        Data::FriendExplore* island = IslandOf(owner);
        island->Discover->Amount->RawCurrent = island->Discover->Amount->Max - 1;
        Logic::Work::Add(island, Collection::GetObject<Data::Person>(person));
        Logic::Work::Send(island);
    }
    Data::Hourglass::AddOffset(TimeSpan::FromMinutes(51));
    stage.Run(3);
    std::vector<std::string> told;
    for (const Data::Story* story : Collection::GetStories()) told.push_back(story->Id.Value());
    EXPECT_THAT(told, ElementsAre("story_friend_gift_1", "story_friend_gift_2", "story_friend_gift_3", "story_bee_box_part_1",
                                  "story_bee_box_part_2", "story_bee_box_part_3", "story_friend_fight_1", "story_friend_fight_2",
                                  "story_friend_fight_3"));
}
