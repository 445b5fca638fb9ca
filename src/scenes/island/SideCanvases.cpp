#include "content/language/Texts.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Image.h"
#include "engine/draw/clips/Animator.h"
#include "engine/input/Button.h"
#include "engine/input/ScrollView.h"
#include "engine/layout/FitToContent.h"
#include "engine/layout/LayoutElement.h"
#include "engine/layout/VerticalLayout.h"
#include "island/forage/ForageDialView.h"
#include "island/forage/ForageHandleView.h"
#include "island/labor/LaborDialView.h"
#include "island/labor/LaborHandleView.h"
#include "scenes/island/Canvases.h"
#include "scenes/templates/Effects.h"
#include "scenes/templates/Pieces.h"
#include "scenes/templates/Sides.h"
#include "scenes/templates/Stats.h"
#include "ui/stats/PeopleStatView.h"
#include "ui/text/Localize.h"
#include "ui/widgets/DarkInteractive.h"

namespace ThornwakeIsland::IslandScreen
{

using namespace Engine;
using namespace Pieces;

// The two dials mirror each other. What they share is built for a side: -1 is the left one, 1 the right one.
static constexpr float StripWidth = 130;
static constexpr float Away = 120; // where handles wait outside the screen, with the tag beside them

static Vec2 EdgeOf(float side) // as anchor and pivot: the middle of that edge
{
    return {side < 0 ? 0.f : 1.f, 0.5f};
}

// Puts a handle beside the stack of people, out of sight. People are dragged to it sideways, not upwards.
static void PutAside(Node& handle, float side)
{
    constexpr float Height = 266;
    handle.SetAnchors({EdgeOf(side).X, 0}, {EdgeOf(side).X, 0});
    handle.SetPivot(EdgeOf(side));
    handle.SetPosition({side * Away, Height});
}

// Hangs a handle at that height, so that it grows downwards: above it are the buttons.
static void HangUp(Node& handle, float height)
{
    handle.SetPivot({handle.Pivot().X, 0.85f});
    handle.SetPosition({handle.Position().X, height});
}

// ---- The strip ----

static void AddLadder(Node& cards)
{
    auto part = [&](const char* picture, Vec2 at) -> Node&
    {
        Node& node = Picture(cards, picture);
        node.Add<LayoutElement>().Ignore = true;
        node.SetAnchors(at, at);
        return node;
    };
    for (float x : {0.2f, 0.8f})
    {
        Node& rope = part("ladder_rope", {x, 0.5f});
        rope.SetAnchors({x, 0}, {x, 1});
        rope.SetSizeDelta({6, 0});
        rope.Get<Image>()->Kind = ImageKind::Tiled;
    }
    for (float y : {0.f, 1.f})
    {
        Node& end = part("ladder_end", {0.5f, y});
        end.SetSize({100, 12});
        end.SetPosition({0, y * 20 - 10});
        end.Get<Image>()->Kind = ImageKind::Sliced;
    }
}

static void AddStrip(Node& screen, AnyHorizontalDialView& dial, float side)
{
    Vec2 edge = EdgeOf(side);
    Node& strip = Piece(screen, "strip", {}, {});
    strip.Name = "strip";
    strip.SetAnchors({edge.X, 0}, {edge.X, 1}); // just outside the screen
    strip.SetPivot(EdgeOf(-side));
    strip.SetSizeDelta({StripWidth, 16});

    Node& cards = strip.AddChild("cards");
    AddLadder(cards);
    dial.containerTransform = &cards;
    dial.scrollLayout = &cards.Add<VerticalLayout>();
    dial.scrollLayout->Spacing = 8;
    cards.Add<FitToContent>();
    dial.scrollRect = &strip.Add<ScrollView>();
    dial.scrollRect->Content = &cards;
    dial.scrollRect->Movement = ScrollMovement::Free;

    Button& back = RoundKey(strip, "back", side < 0 ? "arrow_left" : "arrow_right", {});
    back.Object->SetAnchors(EdgeOf(-side) - Vec2{0, 0.5f}, EdgeOf(-side) - Vec2{0, 0.5f});
    back.Object->SetPosition({side * 15, 32});
    back.Clicked.Add(&dial, &AnyHorizontalDialView::Close);
}

static void AddDark(Node& screen, AnyHorizontalDialView& dial)
{
    Node& dark = screen.AddChild("dark");
    dark.Stretch();
    dark.ToBack();
    dark.Add<Image>().Color = Ink;
    dial.backgroundCanvasGroup = &dark.Add<CanvasGroup>();
    dial.backgroundCanvasGroup->Alpha = 0;
    dial.darkInteractive = &dark.Add<DarkInteractive>();
}

// ---- The handle ----

static void FillHandle(Node& node, HorizontalHandleView& handle, float side, int title)
{
    constexpr float Width = 76, Outer = 10, Inner = 4;
    constexpr float Hidden = 24; // so much more paper beyond the edge of the screen: it swings when it comes
    PutAside(node, side);
    auto [ground, rows] =
        AddSheet(node, Width, {.Left = side < 0 ? Outer : Inner, .Right = side < 0 ? Inner : Outer, .Top = 64, .Bottom = 8});
    handle.statsContainer = rows;

    Node& label = Piece(*ground, "slot", {}, {72, 18});
    label.SetAnchors({0.5f, 0}, {0.5f, 0});
    label.SetPivot({0.5f, 1});
    label.SetPosition({0, 15}); // behind the paper
    label.SetActive(false);
    Words(label, title, {}, {68, 18}, Cream, 9).Object->Get<Localize>()->SetFormat("<i><b><sprite name=frT></b></i><space=3>{0}");
    handle.handleTitle = &label;

    Node& paper = Piece(*ground, "card", {}, {});
    paper.Stretch();
    paper.SetPosition({side * Hidden / 2, 0});
    paper.SetSizeDelta({Hidden, 0});

    auto picture = [&](Vec2 place, Rgba color)
    {
        Image& image = ground->AddChild("icon").Add<Image>();
        image.Object->SetAnchors({0.5f, 1}, {0.5f, 1});
        image.Object->SetPosition(place);
        image.Color = color;
        return &image;
    };
    handle.iconShadow = picture({1, -26}, {Ink.R, Ink.G, Ink.B, 0.25f});
    handle.icon = picture({0, -24}, {});
    handle.name = &Words(*ground, "", {0, -52}, {Width - 8, 24}, Ink, 8);
    handle.name->Object->SetAnchors({0.5f, 1}, {0.5f, 1});
    handle.peopleView = &AddPeopleCounter(*ground, {-side * (Width / 2 - 14), 0});
    handle.peopleView->Object->SetAnchors({0.5f, 1}, {0.5f, 1});
    handle.bounceBackDistance = {side * 12, 0};
}

static void AddEmptyHandle(Node& screen, HorizontalHandleView& handle, float side, int text)
{
    Node& node = Piece(screen, "slot", {}, {72, 34}); // it covers as little of the camp as possible
    node.Name = "empty";
    PutAside(node, side);
    Words(node, text, {-side * 2, 0}, {64, 28}, Cream, 8);
    node.SetActive(false);
    handle.emptyHandle = &node.Add<EmptyHandleView>();
}

// ---- Both ----

template<class Dial, class Handle>
static std::pair<Dial*, Handle*> AddSide(Node& root, Camera* camera, const std::string& name, float side, int title, int none)
{
    Dial* made = nullptr;
    Handle* handle = nullptr;
    Node& handles = AddCanvas(root, (name + " handle canvas").c_str(), camera, 3); // it stands behind the strip
    handles.AddChild(name + " handle",
                     [&](Node& node)
                     {
                         handle = &node.Add<Handle>();
                         FillHandle(node, *handle, side, title);
                     });
    AddEmptyHandle(handles, *handle, side, none);

    Node& canvas = AddCanvas(root, (name + " canvas").c_str(), camera, 4);
    canvas.AddChild(name + " dial",
                    [&](Node& node)
                    {
                        node.Stretch();
                        Dial& dial = node.Add<Dial>();
                        made = &dial;
                        dial.baseHandleView = handle;
                        dial.canvas = canvas.Get<Canvas>();
                        dial.handleCanvas = handles.Get<Canvas>();
                        dial.type = side < 0 ? GroupOrientation::Left : GroupOrientation::Right;
                        dial.groupId = name;
                        dial.handleStartDistance = -side * 2;
                        dial.handleEndDistance = -side * 8;
                        dial.handleHiddenDistance = -side * Away;
                        dial.dialEndDistance = -side * StripWidth;
                        dial.fullSprite = Sprites::Get("general_bar_green");
                        AddDark(handles, dial);
                        AddStrip(node, dial, side);
                    });
    return {made, handle};
}

void AddSides(Node& root, const Cameras& cameras)
{
    constexpr int NothingToGather = 30752, NoWorkshops = 30754;
    auto [forage, spot] = AddSide<ForageDialView, ForageHandleView>(root, cameras.Main, "forage", -1, Texts::Forage, NothingToGather);
    forage->groupViewName = "ForageView";
    auto [running, end] = AddRushSparks(*spot->icon->Object->Parent());
    spot->rushParticleSystem = running;
    spot->rushEndParticleSystem = end;
    auto [labor, workshop] = AddSide<LaborDialView, LaborHandleView>(root, cameras.Main, "labor", 1, Texts::Work, NoWorkshops);
    workshop->laborAnimator = &AddCog(*workshop->icon->Object->Parent(), {});
    workshop->laborAnimator->Object->SetAnchors({0.5f, 1}, {0.5f, 1});
    workshop->laborAnimator->Object->SetPosition({20, -34}); // at the icon's lower corner
    HangUp(*spot->Object, 280);
    HangUp(*workshop->Object, 312);
}

}
