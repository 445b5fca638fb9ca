#include "rules/places/ExploreHelper.h"

#include "content/records/Amount.h"
#include "content/records/places/Explore.h"
#include "content/records/recipes/Want.h"
#include "content/store/Collection.h"
#include "rules/helpers/LockExtension.h"
#include "rules/wants/WantManager.h"
#include "rules/wants/Wants.h"
#include "support/Island.h"

#include <gmock/gmock.h>

namespace ThornwakeIsland
{

using Data::Collection;
using namespace Logic;
using testing::ElementsAre;

class FriendsIslands : public Island
{
protected:
    FriendsIslands()
    {
        std::string keys;
        for (const char* key : Keys) keys += std::string("<key id='") + key + "'><amount max='1'/></key>";
        Start(content = Compile(keys));
    }

    // Finds that much of the island, and does what the stories there do: each unlocks its key. Answers which were told.
    std::vector<std::string> Explore(Data::FriendExplore* island, float discovered)
    {
        island->Discover->Amount->RawCurrent = discovered;
        int before = island->Memory.Count();
        for (int round = 0; round < 3; ++round) WantManager::TriggerWants(island, island); // people come home again and again
        std::vector<std::string> told;
        for (int i = before; i < island->Memory.Count(); ++i) told.push_back(island->Memory[i].Value());
        for (const std::string& key : told) Play("<unlock><one id='" + key + "'/></unlock>");
        return told;
    }

    static constexpr const char* Keys[] = {"key_gift_1", "key_gift_2",  "key_gift_3",  "key_drone",  "key_king",
                                           "key_queen",  "key_fight_1", "key_fight_2", "key_fight_3"};
    std::string content;
};

TEST_F(FriendsIslands, TellOneStoryOfEachChainAndTheNextOneAtTheNextFriends)
{
    auto* first = ExploreHelper::GenerateFriendExplore("explore_social_1_maud");
    EXPECT_THAT(Explore(first, 20), ElementsAre());
    EXPECT_THAT(Explore(first, 40), ElementsAre("key_gift_1"));
    EXPECT_THAT(Explore(first, 100), ElementsAre("key_drone"));

    // The game is left and goes on: nothing is told twice, and nothing is lost.
    Start(content, Save());
    first = Collection::GetObject<Data::FriendExplore>("explore_social_1_maud");
    ASSERT_TRUE(first);
    EXPECT_THAT(Explore(first, 300), ElementsAre("key_fight_1"));
    EXPECT_THAT(Explore(first, 300), ElementsAre());

    auto* second = ExploreHelper::GenerateFriendExplore("explore_social_1_cora");
    EXPECT_THAT(Explore(second, 300), testing::UnorderedElementsAre("key_gift_2", "key_king", "key_fight_2"));
}

TEST_F(FriendsIslands, HaveTheirWantsOnce)
{
    auto* island = ExploreHelper::GenerateFriendExplore("explore_social_1_maud");
    ExploreHelper::RegisterFriendExploreWants(island);
    EXPECT_EQ(Logic::Wants::WantCount(island->Id.View()), 9);
    Explore(island, 120);

    auto* newer = ExploreHelper::GenerateFriendExplore("explore_social_1_maud_2");
    ExploreHelper::ReplaceFriendExplore(island, newer);
    EXPECT_EQ(newer->Discover->Amount->RawCurrent, 120);
    EXPECT_TRUE(newer->Memory.Contains("key_gift_1"));
    EXPECT_EQ(Logic::Wants::WantCount("explore_social_1_maud"), 0);
    EXPECT_FALSE(Collection::GetObject("explore_social_1_maud"));
}

// One that was stored before its wants had a version, as a plain site.
TEST_F(FriendsIslands, BeginTheirChainsAnewWhenTheirWantsAreOlder)
{
    auto* island = New<Data::Explore>();
    island->Id = "explore_social_1_maud";
    island->Memory = {"key_gift_1"};
    for (const char* key : Keys) Play("<unlock><one id='" + std::string(key) + "'/></unlock>");
    ExploreHelper::UpdateFriendExplore(island);
    for (const char* key : Keys) EXPECT_TRUE(LockExtension::IsLocked(Collection::GetObject(key))) << key;
    EXPECT_EQ(island->Memory, List<Text>{"v1"});
    const std::vector<Data::Want*> wants = ExploreHelper::GetFriendExploreWants(island);
    ASSERT_EQ(wants.size(), 9u);
    EXPECT_EQ(wants[3]->Id, "create_drone_explore_social_1_maud");

    Play("<unlock><one id='key_gift_1'/></unlock>");
    ExploreHelper::UpdateFriendExplore(island);
    EXPECT_FALSE(LockExtension::IsLocked(Collection::GetObject("key_gift_1"))) << "it is up to date";
    EXPECT_EQ(ExploreHelper::GetFriendExploreWants(island), wants);
}

TEST(FriendsIds, AreOnlyTakenWhenANetworkGivesSuch)
{
    EXPECT_EQ(ExploreHelper::GenerateId(1, "abc"), "explore_social_1_abc");
    for (std::string id : {"", "a'/><one id='resource_gem", "../../autosave", "Zoë", "a b"})
        EXPECT_EQ(ExploreHelper::GenerateId(1, id), "") << id;
    EXPECT_EQ(ExploreHelper::GenerateId(1, std::string(1000, 'a')), "");
}

}
