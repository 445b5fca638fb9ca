#include "engine/layout/Layout.h"
#include "engine/core/Stage.h"
#include "engine/layout/FitToContent.h"
#include "engine/layout/GridLayout.h"
#include "engine/layout/HorizontalLayout.h"
#include "engine/layout/LayoutElement.h"
#include "engine/layout/VerticalLayout.h"

#include <gtest/gtest.h>

using namespace Engine;

namespace
{
// Where a child is, from the upper left corner of its parent, y down, as one reads it.
std::string Place(const Node& child)
{
    Rect rect = child.LocalRect(), around = child.Parent()->LocalRect();
    Vec2 corner = child.LocalPosition() + Vec2{rect.X, rect.Max().Y} - Vec2{around.X, around.Max().Y};
    char text[80];
    std::snprintf(text, sizeof text, "%g,%g %gx%g", Round(corner.X * 10) / 10 + 0, -Round(corner.Y * 10) / 10 + 0,
                  Round(rect.Width * 10) / 10, Round(rect.Height * 10) / 10);
    return text;
}

std::string Places(const Node& node)
{
    std::string text;
    for (Node* child : node.Children())
        if (child->IsActive()) text += (text.empty() ? "" : " | ") + Place(*child);
    return text;
}

// Takes 100 square units, in whatever width it is given.
struct Paragraph : Component, ContentSize
{
    Room WidthWanted() const override { return {0, 100, 0}; }
    Room HeightWanted(float width) const override { return {0, 100 / width, 0}; }
};

class LayoutTest : public testing::Test
{
protected:
    Stage stage;
    Node& root = stage.Add("root", [](Node& node) { node.SetSize({100, 60}); });

    // Three children of 10 x 10, 20 x 20 and 30 x 30.
    template<class T, class Set> std::string LayOut(Set set)
    {
        root.AddChild("box",
                      [&](Node& box)
                      {
                          box.Stretch();
                          set(box.Add<T>());
                          for (float size : {10.f, 20.f, 30.f}) box.AddChild("child").SetSize({size, size});
                      });
        stage.Step();
        return Places(*root.Find("box"));
    }
};
}

TEST_F(LayoutTest, PlacesRows)
{
    struct Case
    {
        const char* What;
        void (*Set)(HorizontalLayout&);
        const char* Places;
    };
    for (const Case& c :
         {
             Case{"as they are", [](HorizontalLayout&) {}, "0,0 10x10 | 10,0 20x20 | 30,0 30x30"},
             Case{"with room between and around",
                  [](HorizontalLayout& row)
                  {
                      row.Spacing = 5;
                      row.Padding = {3, 0, 2, 0};
                  },
                  "3,2 10x10 | 18,2 20x20 | 43,2 30x30"},
             Case{"in the middle", [](HorizontalLayout& row) { row.Alignment = Align::Center; }, "20,25 10x10 | 30,20 20x20 | 50,15 30x30"},
             Case{"at the bottom right", [](HorizontalLayout& row) { row.Alignment = Align::BottomRight; },
                  "40,50 10x10 | 50,40 20x20 | 70,30 30x30"},
             Case{"spread out",
                  [](HorizontalLayout& row)
                  {
                      row.ExpandChildren.Width = true;
                      row.Alignment = Align::Top;
                  },
                  "6.7,0 10x10 | 30,0 20x20 | 63.3,0 30x30"},
             Case{"sharing all room",
                  [](HorizontalLayout& row)
                  {
                      row.FitChildren = row.ExpandChildren = {true, true};
                      row.Spacing = 5;
                  },
                  "0,0 30x60 | 35,0 30x60 | 70,0 30x60"},
         })
    {
        EXPECT_EQ(LayOut<HorizontalLayout>(c.Set), c.Places) << c.What;
        root.Find("box")->Destroy();
        stage.Step();
    }
}

TEST_F(LayoutTest, GivesElementsWhatTheyAskFor)
{
    HorizontalLayout* row = nullptr;
    LayoutElement* icon = nullptr;
    root.AddChild("row",
                  [&](Node& node)
                  {
                      node.SetSize({100, 20});
                      row = &node.Add<HorizontalLayout>();
                      row->FitChildren.Width = true;
                      icon = &node.AddChild("icon").Add<LayoutElement>();
                      icon->Min = icon->Preferred = {20, 20};
                      LayoutElement& caption = node.AddChild("caption").Add<LayoutElement>();
                      caption.Preferred.X = 60;
                      caption.Flexible.X = 1;
                      node.AddChild("badge").Add<LayoutElement>().Ignore = true;
                  });
    Node& node = *row->Object;
    node.Find("badge")->SetPosition({7, 7});
    stage.Step();
    EXPECT_EQ(Place(*node.Find("caption")), "20,0 80x0");
    EXPECT_EQ(node.Find("badge")->Position(), Vec2(7, 7));

    node.SetSize({50, 20}); // too narrow: only the caption gives way
    stage.Step();
    EXPECT_EQ(Place(*node.Find("caption")), "20,0 30x0");
    icon->Preferred.X = icon->Min.X = 30; // fields are noticed too
    stage.Step();
    EXPECT_EQ(Place(*node.Find("caption")), "30,0 20x0");

    // Laid out while it is hidden, in the middle of a change.
    node.SetSize({100, 20});
    stage.Step();
    node.SetActive(false);
    icon->Min.X = icon->Preferred.X = 10;
    node.Find("badge")->SetActive(false);
    stage.Step();
    icon->Min.X = icon->Preferred.X = 30;
    node.SetActive(true);
    stage.Step();
    EXPECT_EQ(Place(*node.Find("caption")), "30,0 70x0");
}

TEST_F(LayoutTest, LaysOutAgainWhenSomethingChanged)
{
    LayOut<VerticalLayout>([](VerticalLayout&) {});
    Node& box = *root.Find("box");
    auto children = box.Children();
    struct Case
    {
        const char* What;
        std::function<void()> Do;
        const char* Places;
    };
    for (const Case& c :
         {
             Case{"one is hidden", [&] { children[0]->SetActive(false); }, "0,0 20x20 | 0,20 30x30"},
             Case{"one grows", [&] { children[1]->SetSize({20, 25}); }, "0,0 20x25 | 0,25 30x30"},
             Case{"the order changes", [&] { children[2]->ToBack(); }, "0,0 30x30 | 0,30 20x25"},
             Case{"one is added", [&] { box.AddChild("new").SetSize({5, 5}); }, "0,0 30x30 | 0,30 20x25 | 0,55 5x5"},
             Case{"one is destroyed", [&] { children[2]->Destroy(); }, "0,0 20x25 | 0,25 5x5"},
             Case{"the padding changes", [&] { box.Get<VerticalLayout>()->Padding.Left = 9; }, "9,0 20x25 | 9,25 5x5"},
             Case{"the screen changes",
                  [&]
                  {
                      box.Get<VerticalLayout>()->Alignment = Align::TopRight;
                      root.SetSize({200, 60});
                  },
                  "180,0 20x25 | 195,25 5x5"},
         })
    {
        c.Do();
        stage.Step();
        EXPECT_EQ(Places(box), c.Places) << c.What;
    }

    children[1]->SetSize({1, 1});
    Layout::Now(box); // not only in the next frame
    EXPECT_EQ(Places(box), "199,0 1x1 | 195,1 5x5");
}

// A "!" that pulses on a card would have the whole list laid out with each frame.
TEST_F(LayoutTest, IsLeftAloneByWhatTakesNoPart)
{
    Node& list = root.AddChild("list");
    list.Add<VerticalLayout>();
    Node &card = list.AddChild("card"), &tag = card.AddChild("tag"), &row = list.AddChild("row");
    card.Add<HorizontalLayout>();
    tag.Add<LayoutElement>().Ignore = true;
    tag.Add<HorizontalLayout>();
    stage.Step();
    row.SetPosition({0, 99}); // any arranging would put it back
    tag.SetSize({30, 30});
    stage.Step();
    EXPECT_EQ(row.Position().Y, 99);
    tag.Get<LayoutElement>()->Ignore = false;
    stage.Step();
    EXPECT_NE(row.Position().Y, 99);
}

TEST_F(LayoutTest, ClosesTheGapOfWhoeverLeaves)
{
    EXPECT_EQ(LayOut<HorizontalLayout>([](HorizontalLayout&) {}), "0,0 10x10 | 10,0 20x20 | 30,0 30x30");
    Node& box = *root.Find("box");
    box.Children()[0]->Add<LayoutElement>();
    stage.Step();
    box.Children()[0]->Get<LayoutElement>()->Ignore = true;
    stage.Step();
    EXPECT_EQ(Places(box), "0,0 10x10 | 0,0 20x20 | 20,0 30x30");
}

TEST_F(LayoutTest, FillsGrids)
{
    auto grid = [](GridLayout& grid)
    {
        grid.CellSize = {30, 20};
        grid.Spacing = {5, 2};
    };
    EXPECT_EQ(LayOut<GridLayout>(grid), "0,0 30x20 | 35,0 30x20 | 70,0 30x20");
    Node& box = *root.Find("box");
    root.SetSize({99, 60});
    stage.Step();
    EXPECT_EQ(Places(box), "0,0 30x20 | 35,0 30x20 | 0,22 30x20");
    box.Get<GridLayout>()->Columns = 1;
    box.Get<GridLayout>()->Alignment = Align::Top;
    stage.Step();
    EXPECT_EQ(Places(box), "34.5,0 30x20 | 34.5,22 30x20 | 34.5,44 30x20");
}

TEST_F(LayoutTest, FitsToContentFromTheInsideOut)
{
    // A list as long as its bubbles, which are as high as their texts in the list's width.
    Node* bubble = nullptr;
    Node& list = root.AddChild("list",
                               [&](Node& list)
                               {
                                   list.SetSize({25, 0});
                                   VerticalLayout& column = list.Add<VerticalLayout>();
                                   column.FitChildren.Width = column.ExpandChildren.Width = true;
                                   column.Spacing = 1;
                                   list.Add<FitToContent>().Fit = {false, true};
                                   for (int i = 0; i < 2; ++i)
                                   {
                                       bubble = &list.AddChild("bubble");
                                       bubble->Add<HorizontalLayout>().Padding = {2, 3, 1, 1};
                                       bubble->Get<HorizontalLayout>()->FitChildren = {true, true};
                                       bubble->Add<FitToContent>();
                                       bubble->AddChild("text").Add<Paragraph>();
                                   }
                               });
    stage.Step();
    EXPECT_EQ(Places(list), "0,0 25x7 | 0,8 25x7");
    EXPECT_EQ(Places(*bubble), "2,1 20x5");
    EXPECT_EQ(list.Size(), Vec2(25, 15));
    list.SetSize({15, 15});
    stage.Step();
    EXPECT_EQ(Places(list), "0,0 15x12 | 0,13 15x12");
    EXPECT_EQ(list.Size(), Vec2(15, 25));
}

TEST_F(LayoutTest, TellsWhoHasAnotherSize)
{
    struct Map : Component
    {
        std::vector<Vec2> Sizes;
        void OnResize() override { Sizes.push_back(Object->Size()); }
    };
    Map* map = nullptr;
    root.AddChild("map",
                  [&](Node& node)
                  {
                      node.Stretch();
                      map = &node.Add<Map>();
                  });
    stage.Step();
    stage.Step();
    root.SetSize({50, 50});
    root.SetSize({70, 70});
    stage.Step();
    EXPECT_EQ(map->Sizes, (std::vector<Vec2>{{100, 60}, {70, 70}}));
}
