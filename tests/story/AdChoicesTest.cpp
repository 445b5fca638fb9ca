#include "content/records/Amount.h"
#include "content/records/items/Item.h"
#include "content/store/Collection.h"
#include "island/postcards/Postcards.h"
#include "services/ads/RewardedAds.h"
#include "services/outside/Outside.h"
#include "story/StoryScreen.h"

namespace ThornwakeIsland
{

using namespace Engine;

class LatePost : public Postcards
{
public:
    bool IsLate = false;
    void Load(AdType type, const std::string& unit) override
    {
        if (!IsLate) Postcards::Load(type, unit);
    }
};

// An answer that one gives by looking at a postcard.
class AdChoices : public StoryScreen
{
protected:
    ~AdChoices() override { Outside::Reset(); }

    void BringPost()
    {
        Outside::Ads = &postcards;
        stage.Add("ads", [](Node& node) { node.Add<RewardedAds>().InitializeRewardedAds("rewarded"); });
        stage.Run(0.1);
    }
    static int Gems() { return int(Data::Collection::GetObject<Data::Item>("resource_gem")->Amount->Current()); }

    LatePost postcards;
};

TEST_F(AdChoices, ArePaidForWhenTheCardWasReadToTheEnd)
{
    BringPost();
    int before = Gems();
    Write("<choice><title>Read</title><ad/><gain><itemModifier id='resource_gem' current='5'/></gain>"
          "<story><description>It "
          "rains.</description><choice><title>Thanks</title></choice></story></choice><choice><title>Leave</title></choice>");
    for (int times = 0; times < 2; ++times)
    {
        Answer("Read");
        stage.Run(3);
        EXPECT_TRUE(stage.Sees("postcard"));
        times ? stage.Key(Key::Back) : stage.Tap(*stage.Find("postcard/card/close"));
        stage.Run(3);
        EXPECT_FALSE(stage.Sees("postcard"));
        EXPECT_EQ(Gems(), before);
        EXPECT_EQ(Answers(), (std::vector<std::string>{"Read", "Leave"})) << "closed early, so it can be read again";
    }
    Answer("Read");
    stage.Run(6);
    Wait();
    EXPECT_EQ(Gems(), before + 5);
    EXPECT_EQ(Answers(), std::vector<std::string>{"Thanks"});
}

TEST_F(AdChoices, WaitUntilThereIsOne)
{
    postcards.IsLate = true;
    BringPost();
    Write("<choice><title>Read</title><ad/><story><choice><title>Thanks</title></choice></story></choice><choice><title>Leave</title></"
          "choice>");
    Answer("Read");
    Wait();
    Answer("Read"); // it can't be taken now
    stage.Run(1);
    EXPECT_EQ(Answers().size(), 2u);
    postcards.IsLate = false;
    postcards.Load(AdType::Rewarded, "rewarded");
    stage.Run(0.1);
    Answer("Read");
    stage.Run(6);
    Wait();
    EXPECT_EQ(Answers(), std::vector<std::string>{"Thanks"});
}

}
