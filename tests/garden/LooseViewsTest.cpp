/*
 * Checks two small views on a bare stage, with no garden around them. The node is built inside
 * Stage::Add, where the view is given by hand the images and sprites it works with. The test then
 * drives the view and looks at the fill's width or at the picture shown.
 */
#include "engine/core/Stage.h"
#include "engine/draw/Image.h"
#include "engine/draw/pictures/Sprites.h"
#include "garden/hud/GardenProgressBar.h"
#include "garden/popups/GardenPopupPack.h"

#include <gtest/gtest.h>

using namespace Engine;

namespace ThornwakeIsland::Gardens
{

TEST(GardenProgressBar, FillsInSteps)
{
    Stage stage;
    GardenProgressBar* bar = nullptr;
    stage.Add("bar",
              [&](Node& node)
              {
                  node.SetSize({101, 10});
                  bar = &node.Add<GardenProgressBar>();
                  bar->bar = &node.AddChild("fill").Add<Image>();
              });
    struct Case
    {
        float Progress, Width;
    };
    // The fill is cut down to whole steps and kept within the node. Of a width of 101, half would
    // be 50.5 and becomes 50, 0.02 is too little for a step, and 2 counts as full, which is 100.
    for (const Case& c : {Case{-1, 0}, {0.02f, 0}, {0.5f, 50}, {2, 100}})
    {
        bar->SetProgress(c.Progress);
        EXPECT_NEAR(bar->bar->Object->Size().X, c.Width, 0.01f) << c.Progress;
    }
}

TEST(GardenPopupPack, ShufflesUntilItIsOpened)
{
    Stage stage;
    GardenPopupPack* pack = nullptr;
    stage.Add("pack",
              [&](Node& node)
              {
                  pack = &node.Add<GardenPopupPack>();
                  pack->images = {&node.AddChild("bird").Add<Image>()};
                  pack->spriteWoodpecker = Sprites::Get("bird_woodp");
                  pack->spriteRooster = Sprites::Get("bird_cock");
                  pack->spriteKiwi = Sprites::Get("bird_kiwi");
                  pack->spritePigeon = Sprites::Get("bird_pigeon");
                  pack->Init();
              });
    auto changes = [&]
    {
        int count = 0;
        for (int frame = 0; frame < 30; ++frame)
        {
            const Sprite* before = pack->images[0]->Picture;
            stage.Step();
            count += pack->images[0]->Picture != before;
        }
        return count;
    };
    EXPECT_EQ(changes(), 10) << "every third frame another one";
    pack->SetReward();
    EXPECT_EQ(changes(), 0);
}

}
