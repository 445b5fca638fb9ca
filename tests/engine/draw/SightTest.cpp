#include "engine/core/Stage.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Image.h"
#include "engine/draw/Mask.h"
#include "engine/draw/Screen.h"
#include "engine/draw/driver/Drawing.h"

#include <gtest/gtest.h>

using namespace Engine;

namespace
{

// A square of 40 units.
Node& Square(Node& parent, const char* name, Vec2 place = {})
{
    Node& node = parent.AddChild(name);
    node.SetSize({40, 40});
    node.SetPosition(place);
    node.Add<Image>();
    return node;
}

Node& Sheet(Node& parent, SortLayer layer, int order, Camera* view = nullptr)
{
    Node& node = parent.AddChild("canvas");
    node.Stretch();
    Canvas& canvas = node.Add<Canvas>();
    canvas.Layer = layer;
    canvas.Order = order;
    canvas.View = view;
    return node;
}

std::string Seen()
{
    Sight sight;
    sight.Look();
    std::string names;
    for (const auto& item : sight.Items()) names += (names.empty() ? "" : " ") + item.What->Object->Name;
    return names;
}

std::string Under(Vec2 world)
{
    Vec2 pixels = Screen::PixelSize(), design = Screen::DesignSize();
    auto found = Sight::Under({(world.X / design.X + 0.5f) * pixels.X, (world.Y / design.Y + 0.5f) * pixels.Y});
    return found.What ? found.What->Object->Name : "nothing";
}

}

TEST(Sight, LayerThenOrderThenPlaceInTheTreeDecideWhatCoversWhat)
{
    struct Case
    {
        const char* What;
        void (*Build)(Node&);
        const char* Expected;
    };
    for (const Case& c :
         {
             Case{"later siblings lie above, children above their parents",
                  [](Node& root)
                  {
                      Square(Square(root, "a"), "b");
                      Square(root, "c");
                  },
                  "a b c"},
             Case{"a higher order goes above later canvases",
                  [](Node& root)
                  {
                      Square(Sheet(root, SortLayer::Normal, 5), "a");
                      Square(Sheet(root, SortLayer::Normal, 1), "b");
                  },
                  "b a"},
             Case{"a layer goes above any order",
                  [](Node& root)
                  {
                      Square(Sheet(root, SortLayer::Selected, -9), "a");
                      Square(Sheet(root, SortLayer::Behind, 100), "b");
                      Square(root, "c");
                  },
                  "b c a"},
             Case{"a canvas that says nothing stays where the one around it is",
                  [](Node& root)
                  {
                      Node& dialog = Sheet(root, SortLayer::Dialogs, 1);
                      Square(Sheet(dialog, SortLayer::Normal, 0), "a");
                      Square(dialog, "b");
                      Square(root, "c");
                  },
                  "c a b"},
             Case{"a canvas that is switched off hides all below it, other canvases too",
                  [](Node& root)
                  {
                      Node& sheet = Sheet(root, SortLayer::Normal, 0);
                      Square(Sheet(sheet, SortLayer::Top, 0), "a");
                      sheet.Get<Canvas>()->SetEnabled(false);
                      Square(root, "b");
                  },
                  "b"},
         })
    {
        Stage stage;
        stage.Add("root", c.Build);
        EXPECT_EQ(Seen(), c.Expected) << c.What;
    }
}

TEST(Sight, ACanvasIsSeenAndTouchedAsLongAsItsCameraIsOn)
{
    Stage stage;
    Node& root = stage.Add("root",
                           [](Node& root)
                           {
                               Camera& main = root.AddChild("main").Add<Camera>();
                               Camera& side = root.AddChild("side").Add<Camera>();
                               Square(Sheet(root, SortLayer::Normal, 0, &main), "camp");
                               Square(Sheet(root, SortLayer::Normal, 0, &side), "dial", {150, 0});
                           });
    Camera& main = *root.Find("main")->Get<Camera>();
    Camera& side = *root.Find("side")->Get<Camera>();

    EXPECT_EQ(Under({0, 0}), "camp");
    side.Place.X = 150; // the dial slides in, the camp stays
    EXPECT_EQ(Under({0, 0}), "dial");
    EXPECT_EQ(side.WorldToScreen({150, 0}), (Vec2{140, 240}));
    Vec2 inside;
    EXPECT_TRUE(side.ScreenToLocal(*root.Find("canvas"), {150, 240}, inside));
    EXPECT_EQ(inside, (Vec2{160, 0}));

    side.SetEnabled(false);
    EXPECT_EQ(Under({0, 0}), "camp");
    main.SetEnabled(false);
    EXPECT_EQ(Seen(), "");
    EXPECT_EQ(Under({0, 0}), "nothing");
}

TEST(Sight, TheTopmostThatCatchesInputIsTouched)
{
    Stage stage;
    Node& root = stage.Add("root",
                           [](Node& root)
                           {
                               Square(root, "a");
                               Node& group = root.AddChild("group");
                               group.Add<CanvasGroup>().CatchesInput = false;
                               Square(group, "b");
                               Square(root, "c").Get<Image>()->CatchesInput = false;
                               Node& window = Square(root, "window", {100, 100});
                               window.Add<RectMask>();
                               Square(window, "row", {0, 30}).SetAngle(90);
                           });
    EXPECT_EQ(Under({0, 0}), "a");
    EXPECT_EQ(Under({30, 0}), "nothing");
    EXPECT_EQ(Under({100, 115}), "row");
    EXPECT_EQ(Under({100, 135}), "nothing") << "the mask cuts it off there";
    root.Find("group")->Get<CanvasGroup>()->CatchesInput = true;
    EXPECT_EQ(Under({0, 0}), "b");
}
