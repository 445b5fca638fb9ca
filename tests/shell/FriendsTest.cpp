#include "Playing.h"

#include "content/records/Amount.h"
#include "content/records/people/Person.h"
#include "content/records/places/Explore.h"
#include "content/records/recipes/Story.h"
#include "content/store/Collection.h"
#include "engine/device/Disk.h"
#include "engine/device/Preferences.h"
#include "engine/draw/pictures/Bitmap.h"
#include "island/map/ExploreMapView.h"
#include "rules/settings/Addresses.h"
#include "rules/work/Hourglass.h"
#include "rules/work/Work.h"
#include "shell/game/Game.h"
#include "support/PretendNetwork.h"

#include <gmock/gmock.h>

using namespace Engine;
using namespace ThornwakeIsland;
using Data::Collection;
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
        network.FriendsJson = R"({"data":[{"id":"maud","name":"Maud"},{"id":"cora","name":"Cora",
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
    Game::ExploreView()->Open();
    stage.Run(9);
    ExploreView* marker = Game::ExploreView()->Get(maud);
    ASSERT_TRUE(marker && marker->Object->IsShown());
    Vec2 place = marker->Object->Position();
    EXPECT_FALSE(marker->Object->Find("stamp/friend")->IsShown());
    EXPECT_TRUE(Game::ExploreView()->Get(cora)->Object->Find("stamp/friend")->IsShown()) << "her face";
    Game::ExploreView()->Close();
    stage.Run(2);
    EXPECT_THAT(Explore(maud), UnorderedElementsAre("story_friend_gift_1", "story_bee_box_part_1", "story_friend_fight_1"));

    // Without the network they are still there, and can be explored.
    Quit();
    Outside::Reset();
    ASSERT_EQ(Start(), "");
    stage.Run(3);
    marker = Game::ExploreView()->Get(IslandOf("maud"));
    ASSERT_TRUE(marker);
    EXPECT_EQ(marker->Object->Position(), place);
    EXPECT_THAT(Explore(IslandOf("cora")), UnorderedElementsAre("story_friend_gift_2", "story_bee_box_part_2", "story_friend_fight_2"));
}
