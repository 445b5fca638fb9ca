#include "scenes/templates/Stats.h"

#include "content/language/Texts.h"
#include "engine/core/Pool.h"
#include "engine/draw/Image.h"
#include "engine/draw/Mask.h"
#include "engine/input/Button.h"
#include "engine/layout/FitToContent.h"
#include "engine/layout/HorizontalLayout.h"
#include "engine/layout/LayoutElement.h"
#include "engine/layout/VerticalLayout.h"
#include "engine/letters/Font.h"
#include "island/build/LocationPartsView.h"
#include "scenes/Subjects.h"
#include "scenes/templates/Pieces.h"
#include "ui/stats/AmountStatView.h"
#include "ui/stats/ConfirmStatView.h"
#include "ui/stats/ItemStatViews.h"
#include "ui/stats/ModifierStatViews.h"
#include "ui/stats/PeopleStatView.h"
#include "ui/stats/PersonSlotStatView.h"
#include "ui/stats/RushStatView.h"
#include "ui/stats/TimeStatView.h"
#include "ui/stats/TrackerStatView.h"
#include "ui/text/FontManager.h"
#include "ui/text/FontReplace.h"
#include "ui/text/TextResize.h"
#include "ui/widgets/PartsListView.h"

namespace ThornwakeIsland
{

using namespace Engine;
using namespace Pieces;

Node& AddStats(Node& parent, Vec2 place, float width)
{
    Node& column = parent.AddChild("stats");
    column.SetPivot({0.5f, 1});
    column.SetPosition(place);
    column.SetSize({width, 0});
    VerticalLayout& rows = column.Add<VerticalLayout>();
    rows.Spacing = 2;
    rows.FitChildren = {true, true};
    rows.ExpandChildren.Width = true;
    column.Add<FitToContent>().Fit = {false, true};
    return column;
}

// ---- What rows are made of ----

static void SetHeight(Node& row, float height)
{
    row.SetSize({60, height});
    row.Add<LayoutElement>().Preferred = {-1, height};
}

// Fills the row, but for what is left free on its sides.
static Node& Across(Node& node, float left = 0, float right = 0)
{
    node.Stretch();
    node.SetPosition({(left - right) / 2, 0});
    node.SetSizeDelta({-left - right, 0});
    return node;
}

static Label* Number(Node& row, Align alignment, float left, float right, const char* style, float letters = 9)
{
    Label& label = Words(row, "", {}, {}, {}, letters);
    Across(*label.Object, left, right);
    label.Alignment = alignment;
    label.Wrap = false;
    label.PlainColor = false;
    label.Color = FontManager::GetShaderColor({style});
    label.Object->Get<FontReplace>()->Replace("en");
    if (letters < 9) label.Object->Add<TextResize>(letters);
    return &label;
}

static Image* AtLeft(Node& row, const char* icon, float place)
{
    Node& node = Picture(row, icon, {place, 0});
    node.SetAnchors({0, 0.5f}, {0, 0.5f});
    return node.Get<Image>();
}

// ---- Amounts and times ----

static void BuildAmount(Node& node)
{
    SetHeight(node, 12);
    node.Add<StatAnimator>();
    AmountStatView& view = node.Add<AmountStatView>();
    view.showMax = true;
    view.showSign = false;
    Node& room = Bar(node, {}, {});
    Across(*room.Parent());
    view.hintBarImage = &Fill(room, "general_bar_gain");
    view.hintBarImage->Mix = Tint::Add;
    view.fullImage = &Fill(room, "general_bar_yellow");
    view.iconImage = AtLeft(node, "icons_build", 0);
    view.iconImage->SetEnabled(false); // cards and handles have one of their own
    view.statText = Number(node, Align::Center, 0, 0, "scenery", 8);
}

void AddTimeLine(Node& node, TimeStatView& view, float left, float right, float above)
{
    Node& line = node.AddChild("line");
    line.SetAnchors({0, 0}, {1, 0});
    line.SetPosition({(left - right) / 2, above + 1});
    line.SetSizeDelta({-left - right, 2});
    line.Add<Image>().Color = Putty;
    Node& rest = Picture(line, "general_bar_red");
    rest.Stretch();
    view.fullImage = rest.Get<Image>();

    Node& boost = rest.AddChild("boost");
    boost.Stretch();
    boost.Add<RectMask>();
    Node& steam = boost.AddChild("steam");
    steam.Stretch();
    steam.SetSizeDelta({16, 0});
    view.boostedImage = &steam.Add<Image>(Sprites::Get("general_bar_boost"));
    view.boostedImage->Kind = ImageKind::Tiled;
    steam.SetActive(false);
}

static void BuildTime(Node& node)
{
    SetHeight(node, 14);
    TimeStatView& view = node.Add<TimeStatView>();
    view.iconImage = AtLeft(node, "clock_1", 6);
    for (const char* tick : {"clock_1", "clock_2", "clock_3", "clock_4"}) view.clockImages.push_back(Sprites::Get(tick));
    view.statText = Number(node, Align::Left, 14, -6, "second");
    view.statText->Object->SetPosition(view.statText->Object->Position() + Vec2{0, 1});
    AddTimeLine(node, view, 14, 0);
}

static void BuildRush(Node& node)
{
    SetHeight(node, 23);
    RushStatView& view = node.Add<RushStatView>();
    view.layout = node.Get<LayoutElement>();
    view.smallText = true;
    Node& button = Across(Piece(node, "button_gem", {}, {}));
    button.Name = "rush";
    view.content = &button;
    Button& press = button.Add<Button>();
    press.Picture = button.Get<Image>();
    press.Clicked.Add(&view, &RushStatView::OnClick);

    Node& face = Across(button.AddChild("face"));
    face.SetPosition({0, 1}); // above the button's thick lower edge
    view.iconImage = AtLeft(face, "rush", 10);
    view.fullImage = AtLeft(face, "rush_half", 10);
    view.statText = Number(face, Align::Center, 14, 3, "dark");
    view.statText->Object->SetPosition(view.statText->Object->Position() + Vec2{0, 1});
}

// ---- Costs and gains ----

template<class View> static View& BuildPlate(Node& node, const char* icon)
{
    SetHeight(node, 16);
    View& view = node.Add<View>();
    view.fullImage = Across(Piece(node, "plate_gain", {}, {}), 8, 0).Get<Image>();
    view.iconImage = AtLeft(node, icon, 8);
    view.statText = Number(node, Align::Center, 16, 2, "light");
    return view;
}

template<class View> static void BuildModifier(Node& node, const char* icon)
{
    View& view = BuildPlate<View>(node, icon);
    view.positiveBackgroundSprite = Sprites::Get("plate_gain");
    view.negativeBackgroundSprite = Sprites::Get("plate_missing");
}

template<class View> static void BuildCost(Node& node)
{
    BuildModifier<View>(node, "icons_food");
    node.Get<View>()->container = node.Get<View>()->iconImage->Object;
}

template<class View, int Text> static void BuildTitle(Node& node)
{
    SetHeight(node, 12);
    View& view = node.Add<View>();
    view.statText = &Words(node, Text, {}, {}, Claret, 8);
    Across(*view.statText->Object);
}

static void BuildItemAmount(Node& node)
{
    ItemAmountStatView& view = BuildPlate<ItemAmountStatView>(node, "icons_food");
    view.gainSprite = Sprites::Get("plate_gain");
    view.costHaveSprite = Sprites::Get("plate_have");
    view.costMissingSprite = Sprites::Get("plate_missing");
}

// ---- Labour ----

static void BuildPersonSlot(Node& node)
{
    SetHeight(node, 22);
    PersonSlotStatView& view = node.Add<PersonSlotStatView>();
    view.EmptySlot = Sprites::Get("well");
    view.EmptyBackground = view.DisabledBackground = Sprites::Get("plate_have");
    view.ActiveBackground = Sprites::Get("plate_gain");
    view.ExitSprite = Sprites::Get("arrow_home");
    view.ClockSprite = Sprites::Get("clock_1");

    Node& ground = Across(Piece(node, "well", {}, {}));
    view.fullImage = ground.Get<Image>();

    Node& mask = ground.AddChild("time");
    mask.Stretch();
    mask.Add<RectMask>();
    view.mask = &mask;
    Node& active = Piece(mask, "plate_gain", {}, {});
    active.SetAnchors({0, 0.5f}, {0, 0.5f});
    active.SetPivot({0, 0.5f});
    view.activeImage = active.Get<Image>();

    view.iconImage = AtLeft(ground, "arrow_home", 8);
    view.statText = Number(ground, Align::Center, 9, 1, "light", 8);
    view.statText->Wrap = true; // a first name and a last one

    // All that looks like a button sends somebody home; an empty seat leaves the touch to the workshop behind it.
    for (Image* image : ground.AllBelow<Image>()) image->CatchesInput = false;
    view.fullImage->CatchesInput = false;
    Node& out = ground.AddChild("out");
    out.Stretch();
    out.Add<Graphic>();
    view.button = &Heard(out.Add<Button>());
    view.button->Picture = view.fullImage;
}

static void BuildConfirm(Node& node)
{
    SetHeight(node, 24);
    ConfirmStatView& view = node.Add<ConfirmStatView>();
    view.FullBackground = Sprites::Get("button");
    view.DisabledBackground = Sprites::Get("button_disabled");
    Node& button = Across(Piece(node, "button", {}, {}));
    view.fullImage = button.Get<Image>();
    view.button = &Heard(button.Add<Button>());
    view.button->Picture = view.fullImage;
    view.statText = Number(button, Align::Center, 4, 4, "light", 10);
}

static void BuildTracker(Node& node)
{
    node.SetSize({60, 110});
    TrackerStatView& view = node.Add<TrackerStatView>();
    Piece(node, "bar", {-20, 0}, {10, 106});
    Node& mark = node.AddChild("mark");
    view.trackTransform = &mark;
    Picture(mark, "arrow_left", {-8, 0});
    view.statText = &Words(mark, "", {16, 0}, {34, 14}, Ink, 9);
}

PeopleStatView& AddPeopleCounter(Node& parent, Vec2 place)
{
    Node& badge = Piece(parent, "slot", place, {32, 18});
    PeopleStatView& counter = badge.Add<PeopleStatView>();
    counter.peopleText = Number(badge, Align::Center, 2, 2, "dark");
    counter.peopleText->SetFont(Font::Get("counter"), nullptr, 9);
    return counter;
}

// ---- Parts ----

LocationPartsView& AddParts(Node& parent, Vec2 place, float side, int columns)
{
    constexpr int Slots = 4;
    const int rows = Slots / columns;
    const float room = side + 2;
    const Vec2 size{float(columns) * room, float(rows) * room - 2};
    LocationPartsView* view = nullptr;
    parent.AddChild("parts",
                    [&](Node& node)
                    {
                        node.SetPosition(place);
                        node.SetSize(size);
                        view = &node.Add<LocationPartsView>();
                        view->noSprite = Sprites::Get("well");
                        view->hiddenSprite = Sprites::Get("plate_missing");
                        view->shownSprite = Sprites::Get("plate_gain");

                        view->partContainer = &node.AddChild("slots");
                        for (int i = 0; i < Slots; ++i)
                        {
                            Vec2 at{float(i % columns) - float(columns - 1) / 2, float(rows - 1) / 2 - float(i / columns)};
                            Node& slot = Piece(*view->partContainer, "plate_have", at * room, {side, side});
                            view->slots.push_back({&Heard(slot.Add<Button>()), Picture(slot, "part_lens").Get<Image>()});
                        }

                        view->barContainer = &node.AddChild("bar");
                        view->barContainer->SetSize({size.X, 14});
                        view->bar = Fill(Bar(*view->barContainer, {}, {size.X, 14}), "general_bar_green").Object;
                        view->barIcon = AtLeft(*view->barContainer, "part_lens", 9);
                        view->leftText = Number(*view->barContainer, Align::Right, 0, size.X / 2 - 4, "scenery none");
                        view->rightText = Number(*view->barContainer, Align::Left, size.X / 2 + 4, 0, "scenery full");
                    });
    return *view;
}

static void BuildPartView(Node& node)
{
    constexpr Vec2 Size{36, 20}; // five of them find room on the smallest phone
    node.SetSize(Size);
    Piece(node, "slot", {}, Size);
    PartView& view = node.Add<PartView>();
    view.icon = Picture(node, "part_lens", {-9, 0}).Get<Image>();
    view.amountText = Number(node, Align::Center, 18, 2, "dark");
}

PartsListView& AddPartsList(Node& parent, Vec2 place)
{
    PartsListView* list = nullptr;
    parent.AddChild("parts list",
                    [&](Node& node)
                    {
                        node.SetPosition(place);
                        node.SetSize({272, 20});
                        HorizontalLayout& row = node.Add<HorizontalLayout>();
                        row.Spacing = 2;
                        row.Alignment = Align::Center;
                        list = &node.Add<PartsListView>();
                        list->containerTransform = &node;
                        list->groupId = "part";
                        list->groupViewName = "PartView";
                    });
    return *list;
}

static void RegisterStats()
{
    Pool::Named("views").Register("PartView", &BuildPartView);

    constexpr int Brings = 30781;
    Pool& stats = Pool::Named("stats");
    stats.Register("AmountStatView", &BuildAmount);
    stats.Register("ConfirmStatView", &BuildConfirm);
    stats.Register("CostTitleStatView", &BuildTitle<CostTitleStatView, Texts::Costs>);
    stats.Register("EnergyModifierStatView", [](Node& node) { BuildModifier<EnergyModifierStatView>(node, "icons_energy"); });
    stats.Register("GainTitleStatView", &BuildTitle<GainTitleStatView, Brings>);
    stats.Register("HealthModifierStatView", [](Node& node) { BuildModifier<HealthModifierStatView>(node, "icons_heart"); });
    stats.Register("ItemAmountStatView", &BuildItemAmount);
    stats.Register("ItemModifierStatView", [](Node& node) { BuildPlate<ItemModifierStatView>(node, "icons_food"); });
    stats.Register("LaborProductionStatView", [](Node& node) { BuildPlate<LaborProductionStatView>(node, "icons_food"); });
    stats.Register("PersonSlotStatView", &BuildPersonSlot);
    stats.Register("RushStatView", &BuildRush);
    stats.Register("ResourceCostView", &BuildCost<ResourceCostView>);
    stats.Register("ResourceCostViewSmall", &BuildCost<ResourceCostViewSmall>);
    stats.Register("SkillModifierStatView", [](Node& node) { BuildModifier<SkillModifierStatView>(node, "icons_explore"); });
    stats.Register("SpacerStatView",
                   [](Node& node)
                   {
                       SetHeight(node, 2);
                       node.Add<SpacerStatView>();
                   });
    stats.Register("TimeStatView", &BuildTime);
    stats.Register("TrackerStatView", &BuildTracker);
}

extern const Exhibit StatCards{.Register = &RegisterStats};

}
