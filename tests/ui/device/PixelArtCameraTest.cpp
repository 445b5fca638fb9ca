#include "ui/device/PixelArtCamera.h"
#include "engine/core/Stage.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Screen.h"

#include <gtest/gtest.h>

using namespace Engine;
using ThornwakeIsland::PixelArtCamera;

TEST(PixelArtCamera, PrefersWholePixelsAndNeverShowsLessThanTheDesign)
{
    struct Case
    {
        Vec2 Pixels, Design;
    };
    for (const Case& c : {
             Case{{720, 1280}, {360, 640}},
             Case{{560, 960}, {280, 480}},
             Case{{1080, 1920}, {280, 498}}, // a whole number would leave a quarter of the screen unused
             Case{{1242, 2688}, {310, 672}}, // half to even
             Case{{1440, 2560}, {288, 512}},
             Case{{480, 800}, {288, 480}},
             Case{{200, 300}, {200, 300}},
         })
    {
        Stage stage;
        Screen::SetWindow(c.Pixels);
        Node& root = stage.Add("camera",
                               [](Node& root)
                               {
                                   Camera& camera = root.Add<Camera>();
                                   root.Add<PixelArtCamera>().camera = &camera;
                               });
        EXPECT_EQ(Screen::DesignSize(), c.Design) << c.Pixels.X << " x " << c.Pixels.Y;
        EXPECT_EQ(root.Get<Camera>()->HalfHeight, c.Design.Y / 2);
    }
}
