#include "engine/core/Event.h"
#include "engine/core/Log.h"
#include "engine/core/Stage.h"
#include "engine/draw/Screen.h"
#include "engine/draw/driver/Drawing.h"
#include "engine/draw/driver/GlDrawer.h"
#include "scenes/Register.h"

#include <gtest/gtest.h>

using namespace Engine;

namespace
{

// The demonstration scene, played as somebody would who sees it for the first time.
class DemoScene : public testing::Test
{
protected:
    DemoScene()
    {
        ThornwakeIsland::RegisterScenes();
        Log::Line.Add(&listener, [this](Log::Level, const std::string& line) { complaints += line + "\n"; });
        stage.Load("demo");
    }
    ~DemoScene() override { EXPECT_EQ(complaints, ""); }

    Stage stage;
    Trackable listener;
    std::string complaints;
};

}

TEST_F(DemoScene, AListIsFlickedAndGlidesOn)
{
    const Node& rows = *stage.Find("rows");
    float before = rows.Position().Y;
    stage.Press({0, 140});
    stage.Move({0, 190}, 0.1);
    stage.Release();
    float released = rows.Position().Y;
    EXPECT_GT(released, before + 40);
    stage.Run(1);
    EXPECT_GT(rows.Position().Y, released + 10);
}

TEST_F(DemoScene, ACardIsDraggedToTheWoodyardAndFliesHome)
{
    const Node &card = *stage.Find("castaway"), &yard = *stage.Find("yard");
    Vec2 home = card.WorldPosition();
    stage.Press(home);
    stage.Move(yard.WorldPosition(), 0.3);
    stage.Release();
    EXPECT_EQ(stage.TextOf("yard"), "Wood: 1");
    stage.Run(1);
    EXPECT_EQ(card.WorldPosition(), home);

    stage.Press(home);
    stage.Move({0, 0}, 0.3);
    stage.Release();
    EXPECT_EQ(stage.TextOf("yard"), "Wood: 1") << "it missed";
}

TEST_F(DemoScene, ADialogOpensOverEverythingAndCloses)
{
    EXPECT_FALSE(stage.Sees("dialog"));
    stage.Tap(*stage.Find("letter"));
    stage.Run(0.5);
    EXPECT_TRUE(stage.Sees("close"));
    EXPECT_THROW(stage.Tap(*stage.Find("letter")), std::exception) << "the shade covers it";
    stage.Tap(*stage.Find("close"));
    stage.Run(0.5);
    EXPECT_FALSE(stage.Sees("close"));
    stage.Tap(*stage.Find("letter"));
}

TEST_F(DemoScene, LooksWholeOnSmallAndLargeScreens)
{
    for (Vec2 pixels : {Vec2{560, 960}, Vec2{720, 1280}})
    {
        Screen::SetWindow(pixels);
        stage.Run(0.1);
        Drawing& drawing = Drawing::Current();
        if (!drawing.Driver()) drawing.Use(GlDrawer::WithoutWindow());
        ASSERT_TRUE(drawing.Driver());
        stage.Step();
        Bitmap picture = drawing.Driver()->Picture(drawing.Shown(), Screen::PixelSize());
        EXPECT_EQ(picture.Width, int(pixels.X));
        size_t placeholder = 0, black = 0;
        for (size_t i = 0; i < picture.Bytes.size(); i += 4)
        {
            const uint8_t* p = &picture.Bytes[i];
            placeholder += p[0] == 255 && p[1] == 0 && p[2] == 255;
            black += p[0] == 0 && p[1] == 0 && p[2] == 0;
        }
        EXPECT_EQ(placeholder, 0u) << "a picture is missing";
        EXPECT_EQ(black, 0u) << "nothing is drawn there";
        EXPECT_LT(drawing.Shown().Batches().size() + drawing.Shown().Masks().size(), 40u);
    }
}
