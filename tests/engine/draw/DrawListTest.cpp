#include "engine/core/Stage.h"
#include "engine/draw/Image.h"
#include "engine/draw/Mask.h"
#include "engine/draw/RawImage.h"
#include "engine/draw/Screen.h"
#include "engine/draw/driver/Drawing.h"
#include "engine/draw/driver/Material.h"
#include "engine/draw/driver/Painter.h"
#include "engine/draw/driver/RenderTexture.h"
#include "engine/draw/pictures/Bitmap.h"
#include "engine/draw/pictures/Texture.h"

#include <gtest/gtest.h>

using namespace Engine;

namespace
{

Node& Box(Node& parent, Rect place, const Texture* texture)
{
    Node& node = parent.AddChild("box");
    node.SetSize(place.Size());
    node.SetPosition(place.Center());
    node.Add<RawImage>(texture);
    return node;
}

// What a batch covers of the world.
Rect Covered(const DrawList& list, const DrawList::Batch& batch)
{
    Vec2 min{1, 1}, max{-1, -1}, half = Screen::DesignSize() / 2;
    for (uint32_t i : list.Indices().subspan(batch.FirstIndex, batch.Count))
    {
        Vec2 p = list.Vertices()[i].Place;
        min = {std::min(min.X, p.X), std::min(min.Y, p.Y)};
        max = {std::max(max.X, p.X), std::max(max.Y, p.Y)};
    }
    auto round = [](Vec2 p) { return Vec2{std::round(p.X * 10) / 10, std::round(p.Y * 10) / 10}; };
    return Rect::Between(round(min * half), round(max * half));
}

}

TEST(DrawList, WhatDoesntOverlapSharesACall)
{
    PixelTexture pictures(1, 1, PixelTexture::Format::Color), others(1, 1, PixelTexture::Format::Color);
    Stage stage;
    stage.Add("list",
              [&](Node& list)
              {
                  for (int i = 0; i < 10; ++i)
                  {
                      Node& card = Box(list, {-100, -200.0f + 40.0f * float(i), 200, 38}, &pictures);
                      Box(card, {-90, -10, 20, 20}, &pictures);
                      Box(card, {0, -10, 50, 20}, &others);
                  }
              });
    stage.Step();
    const DrawList& list = Drawing::Current().Shown();
    ASSERT_EQ(list.Batches().size(), 2u);
    EXPECT_EQ(list.Batches()[0].Texture, &pictures);
    EXPECT_EQ(list.Batches()[0].Count, 20u * 6);

    stage.Add("seal", [&](Node& seal) { Box(seal, {0, 0, 10, 10}, &pictures); }); // covers one of the others: it can't join the others
    stage.Step();
    ASSERT_EQ(list.Batches().size(), 3u);
    EXPECT_EQ(list.Batches()[2].Count, 6u);
}

TEST(DrawList, PicturesAndLettersShareACallInWhateverOrder)
{
    PixelTexture pictures(1, 1, PixelTexture::Format::Color), letters(1, 1, PixelTexture::Format::Single);
    letters.Sampling = Filter::Letters;
    Stage stage;
    stage.Add("pile",
              [&](Node& pile)
              {
                  for (int i = 0; i < 10; ++i) Box(pile, {0, 0, 100, 100}, i % 2 ? &letters : &pictures);
              });
    stage.Step();
    const DrawList& list = Drawing::Current().Shown();
    ASSERT_EQ(list.Batches().size(), 1u);
    EXPECT_EQ(list.Batches()[0].Texture, &pictures);
    EXPECT_EQ(list.Batches()[0].Letters, &letters);
}

TEST(Drawing, NothingIsDrawnWhenNothingChanges)
{
    PixelTexture picture(1, 1, PixelTexture::Format::Color);
    auto shader = Material::Make("shine");
    RenderTexture target(8, 8);
    Stage stage;
    Node* box = nullptr;
    stage.Add("root", [&](Node& root) { box = &Box(root, {-10, -10, 20, 20}, &picture); });
    stage.Step();
    EXPECT_TRUE(Drawing::Current().HasChanged());

    auto graphic = [&]() -> Graphic& { return *box->Get<Graphic>(); };
    struct Change
    {
        const char* What;
        std::function<void()> Do;
        bool IsSeen;
    };
    for (const Change& c :
         {
             Change{"nothing", [] {}, false},
             Change{"it moves", [&] { box->SetPosition({3, 0}); }, true},
             Change{"it changes its colour", [&] { graphic().Color.R = 0.5f; }, true},
             Change{"something moves that shows nothing", [&] { box->AddChild("empty").SetPosition({5, 5}); }, false},
             Change{"a texture is painted that it may show",
                    [&]
                    {
                        Painter painter;
                        painter.Begin(target);
                        painter.End();
                    },
                    true},
             Change{"the window has lost its picture", [] { Drawing::Current().ShowAnew(); }, true},
             Change{"it has a material, which may move by itself", [&] { graphic().Material = shader.get(); }, true},
         })
    {
        c.Do();
        stage.Step();
        EXPECT_EQ(Drawing::Current().HasChanged(), c.IsSeen) << c.What;
        stage.Step();
        EXPECT_EQ(Drawing::Current().HasChanged(), graphic().Material != nullptr) << "and then: " << c.What;
    }
}

TEST(DrawList, NothingIsDrawnBehindAPlainColourThatFillsTheScreen)
{
    struct Case
    {
        const char* What;
        std::function<void(Node& wall)> Build;
        bool Hides = false;
    };
    static PixelTexture pictures(1, 1, PixelTexture::Format::Color);
    for (const Case& c :
         {
             Case{"a wall", [](Node&) {}, true},
             Case{"one that is a little see-through", [](Node& wall) { wall.Get<Image>()->Color.A = 0.99f; }},
             Case{"in a group that fades", [](Node& wall) { wall.Add<CanvasGroup>().Alpha = 0.9f; }},
             Case{"with a gap beside it", [](Node& wall) { wall.SetSizeDelta({-2, 0}); }},
             Case{"turned", [](Node& wall) { wall.SetAngle(45); }},
             Case{"cut off by a mask", [](Node& wall) { wall.Parent()->Add<RectMask>(), wall.Parent()->SetSizeDelta({0, -100}); }},
         })
    {
        Stage stage;
        stage.Add("root",
                  [&](Node& root)
                  {
                      Box(root, {-20, -20, 10, 10}, &pictures);
                      Node& room = root.AddChild("room");
                      room.Stretch();
                      Node& wall = room.AddChild("wall");
                      wall.Stretch();
                      wall.Add<Image>().Color = {0, 0, 1, 1};
                      c.Build(wall);
                      Box(root, {10, 10, 10, 10}, &pictures);
                  });
        stage.Step();
        size_t triangles = Drawing::Current().Shown().Indices().size() / 3;
        EXPECT_EQ(triangles == 2 * 2, c.Hides) << c.What << ": " << triangles;
    }
}

TEST(DrawList, APictureFollowsItsPivot)
{
    PixelTexture pictures(1, 1, PixelTexture::Format::Color);
    Stage stage;
    Node* box = nullptr;
    stage.Add("root", [&](Node& root) { box = &Box(root, {-10, -10, 20, 20}, &pictures); });
    stage.Step();
    box->SetPivot({0, 0}); // it stands there now, and grows to the upper right
    stage.Step();
    const DrawList& list = Drawing::Current().Shown();
    EXPECT_EQ(Covered(list, list.Batches()[0]), Rect(0, 0, 20, 20));
}

TEST(DrawList, ARectMaskCutsWhatReachesBeyondIt)
{
    PixelTexture pictures(1, 1, PixelTexture::Format::Color);
    struct Case
    {
        const char* What;
        Rect Box;
        float MaskAngle;
        Rect Left;
    };
    for (const Case& c : {
             Case{"inside", {-10, -10, 20, 20}, 0, {-10, -10, 20, 20}},
             Case{"half outside", {-100, -10, 100, 20}, 0, {-50, -10, 50, 20}},
             Case{"over a corner", {40, 20, 100, 100}, 0, {40, 20, 10, 5}},
             Case{"outside", {60, 0, 10, 10}, 0, {}},
             Case{"in a mask that stands upright", {-100, -100, 200, 200}, 90, {-25, -50, 50, 100}},
         })
    {
        Stage stage;
        stage.Add("root",
                  [&](Node& root)
                  {
                      Node& window = root.AddChild("window");
                      window.SetSize({100, 50});
                      window.SetAngle(c.MaskAngle);
                      window.Add<RectMask>();
                      Box(window, c.Box, &pictures);
                  });
        stage.Step();
        const DrawList& list = Drawing::Current().Shown();
        Rect left = list.Batches().empty() ? Rect{} : Covered(list, list.Batches()[0]);
        EXPECT_EQ(left, c.Left) << c.What << ": " << left.X << " " << left.Y << " " << left.Width << " " << left.Height;
    }
}

TEST(DrawList, SlicedPicturesKeepTheirCornersAndRepeatTheRest)
{
    PixelTexture page(64, 64, PixelTexture::Format::Color);
    Sprite panel{"panel", &page, {0, 0, 0.5f, 0.5f}, {32, 32}, {}, 8, 8, 8, 8}; // 16 in the middle
    struct Case
    {
        Vec2 Size;
        uint32_t Pieces;
        bool IsPlainAcross = false, IsPlainInside = false;
    };
    for (const Case& c : {Case{{32, 32}, 9}, Case{{48, 32}, 12}, Case{{56, 32}, 15}, Case{{48, 48}, 16}, Case{{16, 16}, 4},
                          Case{{320, 48}, 12, true}, Case{{48, 48}, 13, false, true}})
    {
        panel.IsPlainAcross = c.IsPlainAcross;
        panel.IsPlainInside = c.IsPlainInside;
        Stage stage;
        stage.Add("root",
                  [&](Node& root)
                  {
                      Node& node = root.AddChild("panel");
                      node.SetSize(c.Size);
                      node.Add<Image>(&panel).Kind = ImageKind::Sliced;
                  });
        stage.Step();
        const DrawList& list = Drawing::Current().Shown();
        ASSERT_EQ(list.Batches().size(), 1u);
        EXPECT_EQ(list.Batches()[0].Count, c.Pieces * 6) << c.Size.X << " x " << c.Size.Y;
        EXPECT_EQ(Covered(list, list.Batches()[0]).Size(), c.Size);
    }
}
