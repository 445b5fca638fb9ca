#include "scenes/templates/Sides.h"

#include "engine/core/Pool.h"
#include "engine/draw/Image.h"
#include "engine/draw/clips/Animator.h"
#include "engine/input/Button.h"
#include "engine/layout/FitToContent.h"
#include "engine/layout/LayoutElement.h"
#include "engine/layout/VerticalLayout.h"
#include "island/forage/StackableForageView.h"
#include "island/labor/LaborView.h"
#include "scenes/Subjects.h"
#include "scenes/templates/Pieces.h"
#include "scenes/templates/Stats.h"

namespace ThornwakeIsland
{

using namespace Engine;
using namespace Pieces;

Sheet AddSheet(Node& node, float width, const Margins& room)
{
    node.SetSize({width, 0});
    Node& ground = node.AddChild("ground");
    ground.Stretch();
    ground.Add<LayoutElement>().Ignore = true;

    VerticalLayout& column = node.Add<VerticalLayout>();
    column.Padding = room;
    node.Add<FitToContent>().Fit = {false, true};
    return {&ground, &AddStats(node, {}, width - room.Left - room.Right)};
}

Animator& AddCog(Node& parent, Vec2 place)
{
    Clip::Make("cog", 0.6f, true).Picture("", {{0, "cog_1"}, {0.3f, "cog_2"}});
    Node& cog = Picture(parent, "cog_1", place);
    cog.SetActive(false);
    return cog.Add<Animator>().State("turns", "cog");
}

// ---- Cards ----

static Node& Hang(Node& node, Vec2 place) // from the upper left corner
{
    node.SetAnchors({0, 1}, {0, 1});
    node.SetPosition(place);
    return node;
}

template<class Card> static Card& BuildSideCard(Node& node)
{
    constexpr float Width = 116, Least = 72;
    Card& card = node.Add<Card>();
    auto [ground, rows] = AddSheet(node, Width, {.Left = 48, .Right = 6, .Top = 23, .Bottom = 8});
    node.Add<LayoutElement>().Min = {Width, Least};
    card.statsContainer = rows;

    card.backNormal = &Piece(*ground, "card", {}, {});
    card.backSelected = &Piece(*ground, "card_selected", {}, {});
    card.backNormal->Stretch();
    card.backSelected->Stretch();

    card.nameTxt = &Words(*ground, "", {}, {Width - 10, 15}, Ink, 9);
    Hang(*card.nameTxt->Object, {Width / 2, -13});

    Node& well = Hang(Piece(*ground, "well", {}, {40, 40}), {26, -43});
    Node& window = Inside(well); // some hats and tools are larger
    auto shadow = [&](Rgba color)
    {
        Image& image = window.AddChild("shadow").Add<Image>();
        image.Object->SetPosition({1, -2});
        image.Color = color;
        return &image;
    };
    card.iconShadowNormal = shadow({Ink.R, Ink.G, Ink.B, 0.25f});
    card.iconShadowActive = shadow(Honey);
    card.icon = &window.AddChild("icon").Add<Image>();
    card.people = &Piece(well, "badge", {15, -15}, {16, 16});
    card.people->SetActive(false);
    Picture(*card.people, "count_person");

    for (Graphic* graphic : ground->AllBelow<Graphic>()) graphic->CatchesInput = false;
    node.Add<Graphic>(); // catches the finger everywhere on the card
    node.Add<Button>().Clicked.Add(&card, &Card::SelectThis);
    return card;
}

static void BuildPotions(Node& node)
{
    StackableForageView& card = BuildSideCard<StackableForageView>(node);
    Node& count = Piece(*card.people->Parent(), "slot", {6, -12}, {28, 16});
    card.counterText = &Words(count, "", {}, {28, 18}, Cream, 9);
}

template<class Card> static void BuildLabor(Node& node)
{
    Card& card = BuildSideCard<Card>(node);
    card.laborAnimator = &AddCog(*card.people->Parent(), {14, 14});
}

static void RegisterSides()
{
    Pool& views = Pool::Named("views");
    views.Register("ForageView", [](Node& node) { BuildSideCard<ForageView>(node); });
    views.Register("StackableForageView", &BuildPotions);
    views.Register("LaborView", &BuildLabor<LaborView>);
    views.Register("BirdCageView", &BuildLabor<BirdCageView>);
    views.Register("MechAssemblyView", &BuildLabor<MechAssemblyView>);
}

extern const Exhibit SideCards{.Register = &RegisterSides};

}
