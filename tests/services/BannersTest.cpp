#include "engine/core/Stage.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Screen.h"
#include "scenes/Register.h"
#include "services/ads/AdsInitializer.h"
#include "services/banners/BannerAds.h"
#include "services/banners/BannerLayoutCalculator.h"
#include "services/outside/Quiet.h"
#include "services/start/ServicesInitializer.h"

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
    EXPECT_EQ(banner->GetAdaptiveHeight(), 50);
    banner->SetWidth(100).SetPosition(Vec2{30, 40});
    EXPECT_EQ(banner->GetLayout(), (Rect{30, 40, 100, 50}));
    banner->SetPosition(AdViewPosition::TopRight);
    EXPECT_EQ(banner->GetLayout(), (Rect{screen.X - 100, 0, 100, 50}));
    Outside::Reset();
}

TEST(Banners, StandWhereTheSceneWantsThem)
{
    struct Listening : NoBanners
    {
        std::optional<AdViewPosition> Place;
        void Create(const std::string&, const AdViewConfiguration& place) override { Place = place.Position; }
    } network;
    Outside::Banners = &network;
    Stage stage;
    stage.Add("ads",
              [](Node& node)
              {
                  auto& ads = node.Add<AdsInitializer>();
                  ads.BannerAdUnit = "strip";
                  ads.BannerConfig.Configuration.Position = AdViewPosition::BottomCenter;
                  node.Add<ServicesInitializer>().InitializeOnAwake = true;
              });
    stage.Run(0.1);
    EXPECT_EQ(network.Place, AdViewPosition::BottomCenter);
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
    Canvas& canvas = *stage.Add("canvas", [](Node& node) { node.Add<Canvas>(); }).Get<Canvas>();
    for (float scale : {1.f, 2.f})
    {
        canvas.Object->SetScale({scale, scale});
        Vec2 onCanvas = BannerLayoutCalculator::GetBannerSizeForCanvas(&canvas);
        EXPECT_FLOAT_EQ(onCanvas.X, Screen::DesignSize().X / scale);
        EXPECT_FLOAT_EQ(onCanvas.Y, Screen::DesignSize().X / 6 / scale);
    }
    canvas.Object->SetScale({});
    EXPECT_EQ(BannerLayoutCalculator::GetBannerSizeForCanvas(&canvas), (Vec2{1080, 180}));
    EXPECT_EQ(BannerLayoutCalculator::GetBannerSizeForCanvas(nullptr), (Vec2{1080, 180}));
    Outside::Reset();
}
