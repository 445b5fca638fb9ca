#include "content/records/places/Build.h"
#include "content/store/Collection.h"
#include "rules/helpers/ItemExtension.h"
#include "support/Storytellers.h"

namespace ThornwakeIsland
{

using Data::Collection;

// The ship has sailed.
class Letters : public Storytellers
{
protected:
    Letters()
    {
        Reopen({});
        Play("<unlock><one id='person_maud'/><one id='labor_food_1'/><one id='build_mailsack'/></unlock>");
        Logic::ItemExtension::ChangeToFull(Mail()->Amount);
        Order("maud>labor_food_1");
    }

    static Data::Build* Mail() { return Collection::GetObject<Data::Build>("build_mailsack"); }

    int Decide(const std::string& story, int answers) override
    {
        if (story == "story_fine_by_now" || story == "story_picture_postcard" || story == "story_whole_list") told += story + " ";
        return Storytellers::Decide(story, answers);
    }

    std::string told;
};

TEST_F(Letters, ComeOneByOneAlsoAfterAMonthAway)
{
    Restart(TimeSpan::FromDays(40));
    PlayFor(5);
    EXPECT_EQ(told, "story_fine_by_now ");
    Restart(TimeSpan::FromDays(4));
    PlayFor(5);
    EXPECT_EQ(told, "story_fine_by_now story_picture_postcard ");
}

TEST_F(Letters, DontWaitForADateThatWasWrong)
{
    Mail()->CreationTime = Mail()->CreationTime + TimeSpan::FromDays(365);
    PlayFor(5);
    EXPECT_EQ(told, "story_fine_by_now ");
}

}
