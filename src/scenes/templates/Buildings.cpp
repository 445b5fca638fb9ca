#include "scenes/templates/Buildings.h"

#include "content/language/Texts.h"
#include "engine/core/Pool.h"
#include "engine/draw/Image.h"
#include "engine/draw/Particles.h"
#include "engine/input/Button.h"
#include "engine/input/Toggle.h"
#include "engine/layout/HorizontalLayout.h"
#include "engine/layout/LayoutElement.h"
#include "engine/sound/Sound.h"
#include "island/build/BuildView.h"
#include "island/build/LocationPartsView.h"
#include "island/camp/CampItemView.h"
#include "scenes/Subjects.h"
#include "scenes/templates/Effects.h"
#include "scenes/templates/Pieces.h"
#include "scenes/templates/Stats.h"
#include "ui/effects/MedalEffect.h"
#include "ui/motion/FrameAnimation.h"
#include "ui/stats/PeopleStatView.h"

namespace ThornwakeIsland
{

using namespace Engine;
using namespace Pieces;

Node& AddCampPicture(Node& screen)
{
    Node& sky = screen.AddChild("sky");
    sky.Stretch();
    sky.Add<Image>().Color = Tide;
    Node& camp = Picture(screen, "camp");
    camp.SetAnchors({0.5f, 0}, {0.5f, 0});
    camp.SetPivot({0.5f, 0});
    return camp;
}

static void BuildCampItemView(Node& node)
{
    auto atCorner = [](Node& part)
    {
        part.SetAnchors({0, 0}, {0, 0});
        part.SetPivot({0, 0});
    };
    atCorner(node);
    CampItemView& item = node.Add<CampItemView>();
    Node& picture = node.AddChild("picture");
    atCorner(picture);
    item.image = &picture.Add<Image>();
    item.image->CatchesInput = false;
    item.image->SetEnabled(false);
    item.fire = &picture.Add<AnimationView>();
    item.fire->image = item.image;
    item.fire->fps = 8;
    item.fire->SetEnabled(false);
    Node& snow = node.AddChild("snow");
    atCorner(snow);
    item.snow = &snow.Add<Image>();
    item.snow->CatchesInput = false;
    item.snow->SetEnabled(false);
}

// ---- The card of what can be built ----

// As wide as what is left of the card beside the picture.
static Node& Beside(Node& node, float left, float top, float right, float height)
{
    node.SetAnchors({0, 1}, {1, 1});
    node.SetPivot({0.5f, 1});
    node.SetPosition({(left - right) / 2, -top});
    node.SetSizeDelta({-left - right, height});
    return node;
}

BuildingFigures AddFigures(Node& area)
{
    HorizontalLayout& row = area.Add<HorizontalLayout>();
    row.Spacing = 6;
    row.FitChildren.Width = true;
    auto half = [&]
    {
        Node& column = AddStats(area, {}, 0);
        LayoutElement& share = column.Add<LayoutElement>();
        share.Min.X = share.Preferred.X = 0;
        share.Flexible.X = 1;
        return &column;
    };
    BuildingFigures figures{.Stats = half(), .Costs = half(), .CostTitle = nullptr};
    figures.CostTitle = Words(*figures.Costs, Texts::Costs, {}, {}, Claret, 8).Object;
    figures.CostTitle->Add<LayoutElement>().Preferred = {-1, 12};
    return figures;
}

Image& AddBuildingWindow(Node& parent, Vec2 place, Vec2 size)
{
    Node& picture = Inside(FromTopLeft(Piece(parent, "well", {}, size), place)).AddChild("picture");
    picture.SetAnchors({0.5f, 1}, {0.5f, 1});
    picture.SetPivot({0.5f, 1});
    return picture.Add<Image>();
}

static void AddDescription(Node& node, BuildView& card, float left)
{
    constexpr float Top = 82, Height = 30;
    card.descriptionText = &Words(node, "", {}, {}, Claret, 8);
    Beside(*card.descriptionText->Object, left, Top, 8, Height);

    Node& button = Beside(Piece(node, "button", {}, {}), left, Top + 2, 8, Height - 4);
    button.Name = "build now";
    card.buyNow = &Heard(button.Add<Button>());
    card.buyNow->Picture = button.Get<Image>();
    card.buyGemSprite = Sprites::Get("button_gem");
    card.buyResourceSprite = Sprites::Get("button");
    card.gemColor = Cream;
    card.resourcesColor = Ink;
    auto words = [&](Vec2 from, Vec2 to)
    {
        Label& label = Words(button, "", {0, 1}, {}, Cream, 9);
        label.Object->SetAnchors(from, to);
        label.Object->SetSizeDelta({-10, -6});
        return &label;
    };
    card.buyNowText = words({0, 0}, {0.6f, 1});
    card.buyNowPrice = words({0.6f, 0}, {1, 1});

    Node& question = node.AddChild("question");
    question.SetAnchors({1, 1}, {1, 1});
    question.SetPosition({-19, -19}); // a miss would choose the card
    question.SetSize({38, 38});
    question.Add<Graphic>();
    card.toggle = &question.Add<Toggle>();
    card.toggle->Changed.Add(card.toggle, [](bool) { Sound::Play("button_click"); });
    card.toggleImage = Picture(question, "icons_question", {5, 5}).Get<Image>();
    card.toggleOffSprite = Sprites::Get("icons_question_open");
}

static void BuildBuildView(Node& node)
{
    constexpr Vec2 Size{264, 120};
    constexpr float Left = 114;
    node.SetSize(Size);
    node.SetPivot({0.5f, 1});
    BuildView& card = node.Add<BuildView>();
    Node& face = node.AddChild("face");
    face.Stretch();
    card.face = &face;
    Piece(face, "card", {}, {}).Stretch();
    card.selectorImage = &Piece(face, "card_selected", {}, {});
    card.selectorImage->Stretch();

    card.icon = &AddBuildingWindow(face, {8, 8}, {100, 104});
    Node& window = *card.icon->Object->Parent()->Parent();
    card.partsView = &AddParts(window, {0, -39});
    card.partsView->canShowCost = card.partsView->canShowPopups = true;
    card.partsView->barContainer->SetPosition({0, -4}); // nothing looks out below it
    for (LocationPartsView::Slot& slot : card.partsView->slots) slot.Reach = &Reach(*slot.Button->Object, {24, 42});
    card.peopleStatView = &AddPeopleCounter(window, {-32, 41});
    card.people = card.peopleStatView->Object;
    card.tagContainer = &window.AddChild("tag");
    card.tagContainer->SetSize({10, 10});

    card.nameTxt = &Words(face, "", {}, {});
    Beside(*card.nameTxt->Object, Left, 7, 26, 15);
    card.nameTxt->Alignment = Align::Left;

    card.statsArea = &Beside(face.AddChild("figures"), Left, 25, 8, 54);
    BuildingFigures figures = AddFigures(*card.statsArea);
    card.statsContainer = figures.Stats;
    card.costsContainer = figures.Costs;
    card.costTitle = figures.CostTitle;
    card.medal = AddMedal(face, {Left / 2, 6}).Object;

    AddDescription(face, card, Left);
    auto [running, end] = AddRushSparks(face);
    card.rushParticleSystem = running;
    card.rushEndParticleSystem = end;
    face.SetActive(false);
}

static void BuildSeparator(Node& node)
{
    node.SetSize({200, 8});
    Node& line = node.AddChild("line");
    line.SetAnchors({0, 0.5f}, {1, 0.5f});
    line.SetSizeDelta({-40, 2});
    line.Add<Image>().Color = Putty;
}

static void RegisterBuildings()
{
    Pool::Named("views").Register("BuildView", &BuildBuildView);
    Pool::Named("views").Register("Separator", &BuildSeparator);
    Pool::Named("views").Register("CampItemView", &BuildCampItemView);
}

extern const Exhibit BuildingCards{.Register = &RegisterBuildings};

}
