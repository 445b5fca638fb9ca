#include "scenes/templates/Effects.h"
#include "engine/core/Stage.h"
#include "engine/draw/Image.h"
#include "ui/effects/BurnItemView.h"
#include "ui/effects/EffectsView.h"
#include "ui/effects/FishTap.h"
#include "ui/effects/GenieEffect.h"
#include "ui/messages/BubbleManagerView.h"
#include "ui/messages/SpeechBubble.h"

#include <gtest/gtest.h>

using namespace Engine;
using namespace ThornwakeIsland;

namespace
{

// The layers of effects above a card in the middle of the screen.
class Effects : public testing::Test
{
protected:
    Stage stage;
    Node* card = nullptr;
    Node& root = stage.Add("root",
                           [this](Node& root)
                           {
                               card = &root.AddChild("card");
                               card->SetSize({80, 100});
                               card->Add<Image>();
                               AddEffects(root);
                           });

    template<class T> size_t Count() { return root.AllBelow<T>().size(); }
};

}

TEST_F(Effects, ACardBurnsForAsLongAsItIsHeardAlthoughItIsGone)
{
    EXPECT_EQ(EffectsView::Burn(nullptr), nullptr);
    BurnItemView* burn = EffectsView::Burn(card);
    card->Destroy();
    burn->BurnDelay(0.4f);
    EXPECT_EQ(burn->Object->Size(), Vec2(80, 100));
    stage.Run(0.8);
    EXPECT_EQ(Count<BurnItemView>(), 1u);
    stage.Run(0.3);
    EXPECT_EQ(Count<BurnItemView>(), 0u);
}

TEST_F(Effects, ACardIsSuckedAwayAndLeavesNothing)
{
    EffectsView::GenieEffect(card)->Animate({1, 1});
    stage.Run(0.2);
    EXPECT_EQ(Count<GenieEffect>(), 1u);
    stage.Run(0.2);
    EXPECT_EQ(Count<GenieEffect>(), 0u);
}

TEST_F(Effects, PeopleSayTheirSentenceAndNoMoreOnceTheyAreGone)
{
    BubbleManagerView::AddBubble("Not in this weather.", card);
    stage.Run(1);
    EXPECT_TRUE(stage.Sees("Not in this weather."));
    stage.Run(2);
    EXPECT_EQ(Count<SpeechBubble>(), 0u);

    BubbleManagerView::AddBubble("Never mind.", card);
    stage.Run(0.1);
    BubbleManagerView::RemoveAllBubbles();
    EXPECT_EQ(Count<SpeechBubble>(), 0u) << "it was still waiting to open";

    BubbleManagerView::AddBubble("Wait for me!", card);
    stage.Run(1);
    card->Destroy();
    stage.Run(0.4);
    EXPECT_EQ(Count<SpeechBubble>(), 0u);
}

TEST_F(Effects, EachTapOnTheWaterBringsAFish)
{
    card->Add<FishTap>();
    stage.Sounds();
    stage.Tap(*card);
    stage.Run(0.3);
    stage.Tap(*card);
    EXPECT_EQ(card->Children().size(), 2u);
    stage.Run(0.8);
    EXPECT_EQ(card->Children().size(), 1u);
    stage.Run(0.4);
    EXPECT_EQ(card->Children().size(), 0u);
    EXPECT_EQ(stage.Sounds(), (std::vector<std::string>{"fish_tap", "fish_tap", "fish_end", "fish_end"}))
        << "each falls back with a splash";
}
