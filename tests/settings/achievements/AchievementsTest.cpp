#include "content/records/Amount.h"
#include "content/records/items/Item.h"
#include "content/store/Collection.h"
#include "engine/core/Stage.h"
#include "engine/draw/Camera.h"
#include "rules/achievements/AchievementManager.h"
#include "scenes/templates/Dialogs.h"
#include "settings/achievements/AchievementsView.h"
#include "support/Island.h"

namespace ThornwakeIsland
{

using namespace Engine;

class AchievementsDialog : public Island
{
protected:
    AchievementsDialog()
    {
        Start(Compile("<resource id='resource_gem'><amount max='99'/></resource>"));
        AchievementManager::Load();
        stage.Add("game",
                  [](Node& root)
                  {
                      root.AddChild("camera").Add<Camera>();
                      AddDialogs(root);
                  });
    }

    static int Gems() { return int(Data::Collection::GetObject<Data::Item>("resource_gem")->Amount->Current()); }

    Stage stage;
};

TEST_F(AchievementsDialog, ARewardIsPaidOnceAndTheNextAchievementTakesItsPlace)
{
    AchievementManager::TriggerEvent(EventTrigger::COLLECT, "resource_food", 600);
    AchievementsView::instance->Show();
    stage.Run(0.6);
    ASSERT_TRUE(stage.Sees("Gather 500 food."));

    const Node& claim = *stage.Find("AchievementItem/claim");
    stage.Tap(claim);
    EXPECT_EQ(Gems(), 5);
    EXPECT_THROW(stage.Tap(claim), std::exception) << "there is nothing left to claim";
    stage.Step();
    EXPECT_FALSE(stage.Sees("Gather 500 food."));
    EXPECT_TRUE(stage.Sees("Gather 2500 food."));
    EXPECT_TRUE(stage.Sees("600/2500"));
}

}
