#include "content/records/items/Item.h"
#include "content/store/Collection.h"
#include "engine/core/Stage.h"
#include "engine/draw/Camera.h"
#include "island/postcards/Postcards.h"
#include "scenes/templates/Dialogs.h"
#include "services/ads/RewardedAds.h"
#include "services/outside/Outside.h"
#include "support/Castaways.h"

namespace ThornwakeIsland
{

using namespace Engine;

struct Screen
{
    Stage stage;
};

// Al digs a unit of ore every second. The clock is the castaways', not the screen's. Nobody works at the rack, which has a name.
class LaborReport : protected Screen, public Castaways
{
protected:
    LaborReport()
    {
        stage.Add("game",
                  [](Node& root)
                  {
                      root.AddChild("camera").Add<Camera>();
                      AddDialogs(root);
                  });
        Open(Compile(R"(
            <resource id='ore'><amount max='9999999'/></resource><person id='person_al'><skill type='forage' current='1' max='9'/></person>
            <labor id='rack'><itemModifier id='ore'/><descriptionInfo><title i18n='30600'/></descriptionInfo></labor>
            <labor id='mine'><itemModifier id='ore'/><tier slots='9'/><factor base='3600' skill='0'/></labor>
            <init><unlock><one id='person_al'/><all id='labor'/></unlock></init>)"));
        EXPECT_TRUE(Send(Who("al"), "mine"));
        PlayFor(1);
    }
};

TEST_F(LaborReport, TellsOfALongTimeAwayAndGivesWhatWasMade)
{
    Restart(TimeSpan::FromMinutes(9));
    stage.Run(0.6);
    EXPECT_FALSE(stage.Sees("labor tracker")) << "too short to speak of";
    EXPECT_EQ(Stock("ore"), 600);

    Restart(TimeSpan::FromMinutes(20));
    stage.Run(0.6);
    EXPECT_EQ(stage.TextOf("labor tracker/body/list"), "+1.2K");
    stage.Press({0, -230}), stage.Release();
    stage.Run(0.6);
    EXPECT_TRUE(stage.Sees("labor tracker")) << "a tap beside it doesn't close it";
    EXPECT_EQ(Stock("ore"), 600);

    stage.Tap(*stage.Find("labor tracker/body/ok"));
    stage.Run(0.6);
    EXPECT_FALSE(stage.Sees("labor tracker"));
    EXPECT_EQ(Stock("ore"), 1800);
}

TEST_F(LaborReport, GivesHalfAsMuchAgainForAPostcard)
{
    Postcards postcards;
    Outside::Ads = &postcards;
    stage.Add("ads", [](Node& node) { node.Add<RewardedAds>().InitializeRewardedAds("rewarded"); });
    auto fill = [](float stock) { Data::Collection::GetObject<Data::Item>("ore")->Amount->RawCurrent = stock; };
    fill(9999999);
    Restart(TimeSpan::FromMinutes(20));
    stage.Run(0.6);
    EXPECT_FALSE(stage.Sees("labor tracker")) << "nothing has come of it: the store is full";

    fill(9999000);
    Restart(TimeSpan::FromMinutes(20));
    stage.Run(0.6);
    EXPECT_FALSE(stage.Sees("labor tracker/body/watch")) << "there is no room for it";
    stage.Tap(*stage.Find("labor tracker/body/ok"));
    stage.Run(0.6);

    fill(60);
    Restart(TimeSpan::FromMinutes(20));
    stage.Run(0.6);
    stage.Tap(*stage.Find("labor tracker/body/watch"));
    stage.Run(5.6);
    EXPECT_EQ(stage.TextOf("labor tracker/body/list"), "+1.8K");
    EXPECT_FALSE(stage.Sees("labor tracker/body/watch")) << "once";
    stage.Tap(*stage.Find("labor tracker/body/ok"));
    stage.Run(0.6);
    EXPECT_EQ(Stock("ore"), 60 + 1800);
    Outside::Reset();
}

}
