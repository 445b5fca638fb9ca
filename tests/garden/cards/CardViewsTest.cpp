/*
 * Shows toasts for three won cards and checks that they come one after another, and that a card
 * with nothing to tell takes no turn.
 */
#include "garden/cards/CardViews.h"

#include "engine/core/Stage.h"
#include "engine/draw/Camera.h"
#include "rules/garden/CardInfo.h"
#include "scenes/templates/Dialogs.h"

#include <gtest/gtest.h>

#include <array>

namespace ThornwakeIsland
{

TEST(CardViews, TellWhatIsWonOneByOne)
{
    using enum Data::RarityType;
    Engine::Stage stage;
    stage.Add("game",
              [](Engine::Node& root)
              {
                  root.AddChild("camera").Add<Engine::Camera>();
                  AddDialogs(root);
              });
    const Logic::CardInfo essence{Common, Logic::CardType::Essence}, none{Common, Logic::CardType::Bird},
        fighter{Common, Logic::CardType::Bird, Data::SkillType::Fight};
    CardViews::ShowToasts(std::array{essence, none, fighter});
    stage.Run(0.8);
    EXPECT_TRUE(stage.Sees(CardViews::LineOf(essence)));
    EXPECT_FALSE(stage.Sees(CardViews::LineOf(fighter)));
    stage.Run(0.8);
    // After 1.6 seconds the third card has its turn already: the second has no skill and so no
    // line to show.
    EXPECT_TRUE(stage.Sees(CardViews::LineOf(fighter)));
}

}
