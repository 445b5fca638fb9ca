#include "content/records/places/Explore.h"
#include "content/store/Collection.h"
#include "rules/fight/Enemy.h"
#include "rules/helpers/LocationExtension.h"
#include "story/EveryAnswer.h"

namespace ThornwakeIsland
{

using Data::Collection;

// How many ways there are through each of the stories that the game begins with.
static const std::map<std::string, size_t> Ways = {
    {"story_first_morning", 3},   {"story_man_in_the_barrel", 2}, {"story_ridge_slip", 2},           {"story_second_delivery", 3},
    {"story_larder_badger", 4},   {"story_ambrose_is_fine", 2},   {"story_pelmar_garden_unlock", 2}, {"story_toll_crab", 4},
    {"story_better_accounts", 2}, {"story_lamp_lit", 2},
};

class StarterStories : public EveryAnswer
{
protected:
    void BeforeAnswer() override
    {
        if (pauses++ == restartAt) Restart();
    }

    // Tells a story to two people at the beach, and answers what has become of the island. The program ends before an answer or
    // a blow, counted from 0.
    std::string Tell(const std::string& id, int end = -1)
    {
        Reopen({});
        Collection::RemoveStory("story_first_morning");
        Play("<unlock><one id='person_robert'/></unlock><itemModifier id='resource_food' current='50'/>"
             "<itemModifier id='key_post_office' current='1'/>");
        StoryManager::CreateStory(id, Collection::GetObject<Data::Location>("explore_beach"), {Who("adam"), Who("robert")});
        pauses = 0;
        restartAt = end;
        TellStories();

        EXPECT_EQ(Collection::GetStoryCount(), 0) << id;
        auto* beach = Collection::GetObject<Data::Explore>("explore_beach");
        std::optional<Enemy> enemy = Logic::LocationExtension::GetEnemy(beach);
        return DescribeAll() + (enemy ? "it waits for another time" : "");
    }

    int pauses = 0;
    int restartAt = -1;
};

TEST_F(StarterStories, AreReadToEachOfTheirEnds)
{
    for (const auto& [id, ways] : Ways)
    {
        std::set<std::string> ends;
        EXPECT_EQ(PlayAll([&] { ends.insert(Tell(id)); }), ways) << id;
        EXPECT_EQ(ends.size(), id == "story_lamp_lit" ? 1 : ways) << id << ": only who lights the lamp gets the same either way";
    }
}

TEST_F(StarterStories, GoOnWhereTheyWere)
{
    for (const auto& [id, ways] : Ways)
        PlayAll(
            [&]
            {
                std::string undisturbed = Tell(id);
                for (int end = pauses - 1; end >= 0; --end)
                    EXPECT_EQ(Tell(id, end), undisturbed) << id << " " << testing::PrintToString(other) << " ends at " << end;
            });
}

}
