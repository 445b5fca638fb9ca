#include "support/Playing.h"

#include "engine/draw/Image.h"
#include "rules/language/Gain.h"
#include "ui/stats/ItemStatViews.h"

using namespace ThornwakeIsland;

// A price is red until there is enough. Whatever changes the stock, the handles know at once.
TEST_F(Playing, PricesTellWhatThereIsEnoughFor)
{
    Start();
    AnswerStories();
    Logic::Gain::Parse("<gain><unlock><one id='build_campfire'/></unlock></gain>", nullptr);
    stage.Run(2);
    auto* price = stage.Find("build handle")->GetBelow<ItemAmountStatView>();
    EXPECT_EQ(price->fullImage->Picture, price->costMissingSprite);

    Logic::Gain::Parse("<gain><itemModifier id='resource_wood' current='20'/></gain>", nullptr);
    stage.Step();
    EXPECT_EQ(price->fullImage->Picture, price->costHaveSprite);
}
