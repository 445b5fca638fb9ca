#include "engine/core/Stage.h"
#include "engine/draw/Screen.h"
#include "scenes/Register.h"
#include "services/banners/BannerAds.h"
#include "services/banners/BannerLayoutCalculator.h"
#include "services/outside/Quiet.h"

#include <gtest/gtest.h>

using namespace ThornwakeIsland;
using namespace Engine;

TEST(Banners, AreMadeAndMovedByWhoTriesThemOut)
{
    RegisterScenes();
    Stage stage;
    stage.Load("banners");
    stage.Run(0.1);
    EXPECT_FALSE(stage.Sees("Show")) << "there is none yet";
    stage.Tap(*stage.Find("Initialize"));
    stage.Run(0.1);
    EXPECT_EQ(stage.TextOf("row/words"), "Status: Banner ad loaded");
    EXPECT_FALSE(stage.Sees("banner"));
    stage.Tap(*stage.Find("Show"));
    auto* banner = stage.Find("banners")->Get<BannerAds>();
    Vec2 screen = Screen::DesignSize();
    EXPECT_TRUE(stage.Find("banner")->IsShown());
    EXPECT_EQ(banner->GetLayout(), (Rect{0, screen.Y - 50, screen.X, 50}));
    banner->SetWidth(100);
    banner->SetPosition(Vec2{30, 40});
    EXPECT_EQ(banner->GetLayout(), (Rect{30, 40, 100, 50}));
    banner->SetPosition(AdViewPosition::TopRight);
    EXPECT_EQ(banner->GetLayout(), (Rect{screen.X - 100, 0, 100, 50}));
    Outside::Reset();
}

TEST(Banners, TakeTheirRoomInPointsOfTheScreen)
{
    struct Dense : NoBanners
    {
        float AdaptiveHeight(float width) const override { return width / 6; }
        float Density() const override { return 3; }
    } network;
    Outside::Banners = &network;
    Stage stage;
    Screen::SetWindow({1080, 1920});
    EXPECT_EQ(BannerLayoutCalculator::GetFullScreenBannerSize(), (Vec2{1080, 180}));
    float points = 0;
    EXPECT_EQ(BannerLayoutCalculator::GetCustomBannerSize(540, points), (Vec2{540, 90}));
    EXPECT_EQ(points, 180);
    Vec2 onCanvas = BannerLayoutCalculator::GetBannerSizeForCanvas();
    EXPECT_FLOAT_EQ(onCanvas.X, Screen::DesignSize().X);
    EXPECT_FLOAT_EQ(onCanvas.Y, Screen::DesignSize().X / 6);
    Outside::Reset();
}
