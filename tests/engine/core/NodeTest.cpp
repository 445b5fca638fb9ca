/*
 * Checks the node tree: the order of siblings, the placing by anchors and pivot, and the
 * conversion between local and world coordinates. Nodes are built on a fresh stage in each test,
 * then moved, and the result is compared with values worked out by hand. Y points up, and a node
 * without other settings sits with its centre on its parent's.
 */
#include "engine/core/Stage.h"

#include <gmock/gmock.h>

using namespace Engine;

namespace
{
std::string Order(const Node& node)
{
    std::string names;
    for (Node* child : node.Children()) names += child->Name;
    return names;
}
void ExpectNear(Vec2 a, Vec2 b)
{
    EXPECT_NEAR(a.X, b.X, 0.001f);
    EXPECT_NEAR(a.Y, b.Y, 0.001f);
}
}

TEST(Node, KeepsTheOrderOfItsChildren)
{
    Stage stage;
    Node& root = stage.Add("root",
                           [](Node& node)
                           {
                               for (const char* name : {"a", "b", "c", "d"}) node.AddChild(name);
                           });
    root.Find("b")->ToFront();
    EXPECT_EQ(Order(root), "acdb");
    root.Find("d")->ToBack();
    EXPECT_EQ(Order(root), "dacb");
    // The index counts without the node itself: "dacb" less d is "acb", and d at index 2 gives
    // "acdb".
    root.Find("d")->SetSiblingIndex(2);
    EXPECT_EQ(Order(root), "acdb");
    // An index beyond the end means the last place.
    root.Find("a")->SetSiblingIndex(99);
    EXPECT_EQ(Order(root), "cdba");
    EXPECT_EQ(root.Find("b")->SiblingIndex(), 2);

    root.Find("a")->SetParent(root.Find("c"));
    root.SetParent(root.Find("c/a")); // can't go below itself
    EXPECT_EQ(Order(root), "cdb");
    // Moving a child changes the list that is being walked, so the loop must still reach c, d and
    // b once each.
    for (Node* child : root.Children()) child->SetParent(root.Find("b") == child ? &root : root.Find("b"));
    EXPECT_EQ(Order(root), "b");
    EXPECT_EQ(root.Find("b/c/a")->Name, "a");
    // A path names direct children step by step, and a is below c here.
    EXPECT_EQ(root.Find("b/a"), nullptr);
}

TEST(Node, IsPlacedByAnchorsAndPivot)
{
    Stage stage;
    Node& panel = stage.Add("panel", [](Node& node) { node.SetSize({200, 100}); });
    Node& child = panel.AddChild("child");
    child.SetAnchors({0, 1}, {0, 1}); // at the upper left corner
    child.SetPivot({0, 1});
    child.SetPosition({10, -5});
    child.SetSize({40, 20});
    // The panel's upper left corner is at (-100, 50), and the position (10, -5) counts from there.
    ExpectNear(child.WorldPosition(), {-90, 45});
    EXPECT_EQ(child.LocalRect(), (Rect{0, -20, 40, 20}));

    child.Stretch();
    EXPECT_EQ(child.Size(), Vec2(200, 100));
    child.SetSize({180, 100}); // keeps the anchors
    // SizeDelta is what the size adds to the stretched span: 180 - 200 = -20, and later 300 - 20 =
    // 280.
    EXPECT_EQ(child.SizeDelta(), Vec2(-20, 0));
    panel.SetSize({300, 100});
    EXPECT_EQ(child.Size(), Vec2(280, 100));
}

TEST(Node, ConvertsBetweenSpaces)
{
    Stage stage;
    Node& map = stage.Add("map",
                          [](Node& node)
                          {
                              node.SetPosition({50, 0});
                              node.SetScale({2, 2});
                              node.SetAngle(90);
                          });
    Node& marker = map.AddChild("marker");
    marker.SetPosition({10, 0});
    marker.SetSize({4, 2});
    // (10, 0) scaled by 2 is (20, 0), turned by 90 degrees (0, 20), and moved by the map (50, 20).
    ExpectNear(marker.WorldPosition(), {50, 20});
    ExpectNear(marker.ToWorld({1, 0}), {50, 22});
    ExpectNear(marker.ToLocal({50, 22}), {1, 0});

    Node& tray = stage.Add("tray", [](Node& node) { node.SetPosition({-30, -30}); });
    // With true the world position stays, so the local one becomes (50 + 30, 20 + 30).
    marker.SetParent(&tray, true);
    ExpectNear(marker.WorldPosition(), {50, 20});
    ExpectNear(marker.Position(), {80, 50});

    Node& away = tray.AddChild("away");
    away.SetPosition({500, 0});
    away.SetActive(false);
    tray.SetSize({0, 0});
    Rect bounds = tray.BoundsIn(tray);
    ExpectNear(bounds.Min(), {0, 0});
    // The marker's centre (80, 50) plus half its size (4, 2); the map's scale and angle are gone,
    // and the hidden node at 500 doesn't count.
    ExpectNear(bounds.Max(), {82, 51});
}
