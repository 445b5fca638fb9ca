#include "scenes/templates/Widgets.h"

#include "engine/core/Pool.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Image.h"
#include "engine/input/Button.h"
#include "engine/input/Toggle.h"
#include "engine/input/ToggleGroup.h"
#include "engine/layout/HorizontalLayout.h"
#include "engine/layout/LayoutElement.h"
#include "scenes/Subjects.h"
#include "scenes/templates/Pieces.h"
#include "shop/PeopleButton.h"
#include "shop/ResourceListView.h"
#include "tutorial/TutorialGate.h"
#include "tutorial/TutorialMessageItem.h"
#include "ui/stats/StatAnimator.h"
#include "ui/text/FontManager.h"
#include "ui/text/FontReplace.h"
#include "ui/views/BuildTabView.h"
#include "ui/views/Tag.h"
#include "ui/widgets/ButtonToggle.h"
#include "ui/widgets/CampViewReminderController.h"
#include "ui/widgets/CounterView.h"
#include "ui/widgets/EssenceItemView.h"

namespace ThornwakeIsland
{

using namespace Engine;
using namespace Pieces;

ButtonToggle& AddSwitch(Node& parent, const char* name, Vec2 place, Vec2 size)
{
    ButtonToggle* toggle = nullptr;
    parent.AddChild(name,
                    [&](Node& node)
                    {
                        node.SetPosition(place);
                        node.SetSize(size);
                        toggle = &node.Add<ButtonToggle>();
                        toggle->graphicOff = Piece(node, "button_disabled", {}, size).Get<Image>();
                        toggle->graphic = Piece(node, "button", {}, size).Get<Image>();
                        toggle->buttonText = &Words(node, "", {0, 1}, size - Vec2{12, 8});
                    });
    return *toggle;
}

CounterView& AddCounter(Node& button)
{
    Node& badge = Piece(button, "badge", {-4, -4}, {18, 16});
    badge.SetAnchors({1, 1}, {1, 1});
    badge.SetActive(false);
    CounterView& counter = badge.Add<CounterView>();
    counter.countText = &Words(badge, "", {}, {16, 12}, Cream, 9);
    return counter;
}

void AddGate(Node& button, const char* id)
{
    TutorialGate& gate = button.Add<TutorialGate>();
    gate.id = id;
    gate.canvasGroup = &button.Add<CanvasGroup>();
}

BuildTabView& AddTab(Node& row, int text, const char* icon)
{
    BuildTabView* tab = nullptr;
    row.AddChild("tab",
                 [&](Node& node)
                 {
                     tab = &node.Add<BuildTabView>();
                     tab->layoutElement = &node.Add<LayoutElement>();
                     tab->layoutElement->Min = {44, TabHeight};
                     tab->layoutElement->Flexible = {1, -1};
                     tab->toggle = &node.Add<Toggle>();
                     tab->toggle->Group = row.Get<ToggleGroup>();
                     auto ground = [&](const char* picture)
                     {
                         Node& piece = Piece(node, picture, {}, {});
                         piece.Stretch();
                         return piece.Get<Image>();
                     };
                     tab->passiveImage = ground("button_disabled");
                     tab->activeImage = ground("button");

                     Node& words = node.AddChild("words");
                     words.Stretch();
                     tab->textHorizontalView = &words.Add<HorizontalLayout>();
                     tab->textHorizontalView->Alignment = Align::Center;
                     tab->textHorizontalView->FitChildren = {true, true};
                     Node& sign = Picture(words, icon);
                     sign.Add<LayoutElement>().Preferred = sign.Size();
                     tab->text = &Words(words, text, {}, {});
                     tab->text->Wrap = false;
                     tab->text->TooLong = Overflow::Show;
                     tab->textCanvasGroup = &tab->text->Object->Add<CanvasGroup>();
                     tab->counterView = &AddCounter(node);
                 });
    return *tab;
}

// ---- The resource bar ----

static void BuildResourceView(Node& node)
{
    node.SetSize({48, 20});
    LayoutElement& room = node.Add<LayoutElement>();
    room.Min = {34, 20};
    room.Preferred = {64, 20};
    Piece(node, "slot", {}, {}).Stretch();
    ResourceView& view = node.Add<ResourceView>();
    view.statAnimator = &node.Add<StatAnimator>();

    Node& icon = Picture(node, "icons_food", {8, 1});
    icon.SetAnchors({0, 0.5f}, {0, 0.5f});
    view.icon = icon.Get<Image>();
    Label& number = Words(node, "", {}, {}, {}, 10); // beside the icon, however narrow the bar is
    number.Object->Stretch();
    number.Object->SetSizeDelta({-20, -2});
    number.Object->SetPosition({8, 0});
    number.Wrap = false;
    number.Alignment = Align::Right;
    number.PlainColor = false;
    view.statText = &number;
    view.textColor = {"scenery"};
    view.textColorFull = {"scenery full"};

    view.plus = &Picture(icon, "plus_small", {-5, 5}); // never beside the number, where it reads like a part of it
    Button& more = Heard(node.Add<Button>());
    more.Clicked.Add(&view, [&view] { ResourceListView::OnClick(view); });

    Node& store = node.AddChild("store"); // a thin line along the lower edge: how full it is
    store.SetAnchors({0, 0}, {1, 0});
    store.SetPosition({0, 3});
    store.SetSizeDelta({-8, 1});
    view.bar = &store.AddChild("bar");
    view.bar->Stretch();
    view.bar->Add<Image>().Color = Honey;
}

ResourceListView& AddResourceBar(Node& screen)
{
    Pool::Named("views").Register("ResourceView", &BuildResourceView);
    Node& node = screen.AddChild("resources");
    node.SetAnchors({0, 1}, {1, 1});
    node.SetPosition({0, -14});
    node.SetSizeDelta({-8, 20});
    HorizontalLayout& row = node.Add<HorizontalLayout>();
    row.FitChildren.Width = true;
    row.Spacing = 1;
    row.Alignment = Align::Center;

    ResourceListView& bar = node.Add<ResourceListView>();
    bar.type = GroupOrientation::Top;
    bar.containerTransform = &node;
    bar.groupId = "resource";
    bar.groupViewName = bar.groupViewNameGems = "ResourceView";
    return bar;
}

PeopleButton& AddPeopleButton(Node& parent, Vec2 place)
{
    Node& node = *Heard(RoundKey(parent, "people button", "icons_person", place)).Object;
    PeopleButton& people = node.Add<PeopleButton>();
    people.AnimationTarget = &node;
    node.Get<Button>()->Clicked.Add(&people, &PeopleButton::OnClick);
    AddGate(node, "people");
    return people;
}

CampViewReminderController& AddCampReminder(Node& parent, Vec2 place)
{
    Node& node = Picture(parent, "tag_look", place);
    node.Name = "camp reminder";
    CampViewReminderController& reminder = node.Add<CampViewReminderController>();
    reminder.graphic = node.Get<Image>();
    reminder.graphic->Color.A = 0;
    reminder.graphic->CatchesInput = false;
    reminder.button = &Heard(node.Add<Button>());
    return reminder;
}

static void BuildTutorialMessageItem(Node& node)
{
    node.SetPivot({0.5f, 0}); // grows out of what it points at
    TutorialMessageItem& message = node.Add<TutorialMessageItem>();
    Piece(node, "tag", {}, {}).Stretch();
    message.downwards = &Picture(node, "tag_point", {0, 1});
    message.downwards->SetAnchors({0.5f, 0}, {0.5f, 0});
    message.downwards->SetPivot({0.5f, 1});
    message.upwards = &Picture(node, "tag_point_up", {0, -1});
    message.upwards->SetAnchors({0.5f, 1}, {0.5f, 1});
    message.upwards->SetPivot({0.5f, 0});
    message.upwards->SetActive(false);
    Label& words = Words(node, "", {}, {});
    words.TooLong = Overflow::Show;
    words.Object->Stretch();
    words.Object->SetSizeDelta({-18, -12});
    message.text = &words;
}

// A luggage label with a point on one of its sides.
static void BuildTag(Node& node, const char* icon)
{
    node.Add<LayoutElement>().Ignore = true; // it lies on its target
    Tag& tag = node.Add<Tag>();
    Node& label = Piece(node, "tag", {}, {22, 20});
    tag.containerTransform = &label;
    Picture(label, icon);
    tag.tagText = &Words(label, "", {3, -6}, {22, 14}, FontManager::GetShaderColor({"scenery"}), 10);
    tag.tagText->PlainColor = false;
    tag.tagText->Alignment = Align::Right;
    tag.tagText->Object->Get<FontReplace>()->Replace("en");

    auto point = [&](const char* picture, Vec2 side, Vec2 inwards)
    {
        Node& tip = Picture(label, picture, inwards);
        tip.SetAnchors(side, side);
        tip.SetPivot(Vec2{1, 1} - side);
        return &tip;
    };
    tag.topView = point("tag_point_up", {0.5f, 1}, {0, -1});
    tag.bottomView = point("tag_point", {0.5f, 0}, {0, 1});
    tag.leftView = point("tag_point_left", {0, 0.5f}, {1, 0});
    tag.rightView = point("tag_point_right", {1, 0.5f}, {-1, 0});
    tag.selectedView = tag.bottomView;
}

static void BuildEssenceItem(Node& node)
{
    constexpr Vec2 Size{64, 72}, Corner{Size.X / 2 - 6, Size.Y / 2 - 6};
    node.SetSize(Size);
    Piece(node, "card", {}, Size);
    Picture(node, "icons_essence", {0, 8});
    EssenceItemView& view = node.Add<EssenceItemView>();
    view.amountText = &Words(node, "", {0, -14}, {50, 14});
    view.cornersSmall = {Sprites::Get("rivet_common"), Sprites::Get("rivet_rare"), Sprites::Get("rivet_epic")};
    view.cornersBig = {Sprites::Get("rivet_common_big"), Sprites::Get("rivet_rare_big"), Sprites::Get("rivet_epic_big")};
    view.cornerTR = Picture(node, "rivet_common_big", Corner).Get<Image>();
    for (size_t i = 0; i < 3; ++i)
        view.otherCorners[i] = Picture(node, "rivet_common", Corner * std::array{Vec2{-1, 1}, Vec2{-1, -1}, Vec2{1, -1}}[i]).Get<Image>();
}

static void RegisterWidgets()
{
    Pool::Named("views").Register("EssenceItemView", &BuildEssenceItem);
    Pool::Named("views").Register("TagHunt", [](Node& node) { BuildTag(node, "icons_fight"); });
    Pool::Named("views").Register("TagNormal", [](Node& node) { BuildTag(node, "tag_new"); });
    Pool::Named("views").Register("TagPirates", [](Node& node) { BuildTag(node, "icons_pirates"); });
    Pool::Named("views").Register("TutorialMessageItem", &BuildTutorialMessageItem);
}

extern const Exhibit Widgets{.Register = &RegisterWidgets};

}
