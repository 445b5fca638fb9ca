#include "scenes/templates/People.h"

#include "engine/core/Pool.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Image.h"
#include "engine/draw/clips/ClipPlayer.h"
#include "engine/layout/LayoutElement.h"
#include "engine/sound/Sound.h"
#include "island/people/PersonBirdView.h"
#include "island/people/PersonIndicator.h"
#include "island/people/PersonMechView.h"
#include "scenes/Subjects.h"
#include "scenes/templates/Pieces.h"
#include "ui/people/CharacterView.h"
#include "ui/people/ChargeView.h"
#include "ui/people/EnergyView.h"
#include "ui/people/SkillListView.h"
#include "ui/people/SkillView.h"

namespace ThornwakeIsland
{

using namespace Engine;
using namespace Pieces;
using Data::SkillType;

// ---- The figure ----

static void BuildCharacterView(Node& node)
{
    node.SetPivot({0.5f, 0});
    Node& shadow = Picture(node, "figure_shadow", {0, -3});
    shadow.SetAnchors({0.5f, 0}, {0.5f, 0});
    shadow.SetPivot({0.5f, 0});

    auto layer = [&](const char* name)
    {
        Node& part = node.AddChild(name);
        part.SetAnchors({0, 0}, {0, 0});
        part.SetPivot({0, 0});
        Image& image = part.Add<Image>();
        image.Mix = Tint::Add;
        image.CatchesInput = false;
        return &image;
    };
    CharacterView& figure = node.Add<CharacterView>();
    figure.containerRectTransform = &node;
    figure.layoutElement = &node.Add<LayoutElement>();
    figure.bodyImage = layer("body");
    figure.headImage = layer("head");
    figure.headWithHat = layer("hair");
    figure.handImage = layer("hand");
    figure.toolImage = layer("tool");
    figure.hatImage = layer("hat");
}

// ---- Bars ----

// An icon, a bar in its groove, and the number behind it.
static void FillRow(StatView& row, const char* icon, const char* fill)
{
    Node& node = *row.Object;
    node.SetSize({84, 16});
    row.iconImage = Picture(node, icon, {-34, 0}).Get<Image>();

    Node& room = Bar(node, {-3, 0}, {42, 10});
    row.energyDifImage = &Fill(room, "general_bar_gain");
    row.fullImage = &Fill(room, fill);

    row.statText = &Words(node, "", {28, 0}, {20, 14}, Ink, 9);
    row.statText->Alignment = Align::Right;
    for (Image* image : node.AllBelow<Image>()) image->CatchesInput = false;
}

static void BuildEnergyView(Node& node)
{
    FillRow(node.Add<EnergyView>(), "icons_energy", "general_bar_red");
}

static void BuildSkillView(Node& node)
{
    SkillView& skill = node.Add<SkillView>();
    FillRow(skill, "icons_explore", "general_bar_blue");
    skill.canvasGroup = &node.Add<CanvasGroup>();
    skill.negativeDif = Sprites::Get("general_bar_loss");
    skill.statText->PlainColor = false; // that of the skill
}

static void BuildChargeView(Node& node)
{
    FillRow(node.Add<ChargeView>(), "icons_done", "general_bar_blue");
}

static void BuildPersonIndicator(Node& node)
{
    PersonIndicator& mark = node.Add<PersonIndicator>();
    mark.imageOff = &Picture(node, "icons_star_empty");
    mark.imageOn = &Picture(node, "icons_star");
}

// ---- Cards ----

static void MakeHealClip()
{
    Clip& clip = Clip::Make("personCampHeal", 1.2f);
    float at = 0;
    for (const char* plus : {"effects/1", "effects/2", "effects/3"})
    {
        clip.Alpha(plus, {{0, 0}, {at, 0}, {at + 0.15f, 1}, {at + 0.5f, 1}, {at + 0.7f, 0}});
        clip.Scale(plus, {{0, {0.5f, 0.5f}}, {at, {0.5f, 0.5f}}, {at + 0.2f, {1, 1}, Ease::OutBack}});
        at += 0.2f;
    }
    clip.Active("effects", {{0, true}, {1.2f, false}}).Call(0, [](Node&) { Sound::Play("heal"); });
}

static Node& AddHealEffect(Node& card)
{
    Node& effects = card.AddChild("effects");
    effects.SetPosition({-43, -20});
    for (int number = 0; Vec2 place : {Vec2{-20, -14}, Vec2{18, 6}, Vec2{-12, 30}})
    {
        Node& plus = Picture(effects, "icons_plus", place);
        plus.Name = std::to_string(++number);
        plus.Get<Image>()->CatchesInput = false;
    }
    effects.SetActive(false);
    return effects;
}

Node& AddPortrait(Node& parent, Vec2 place)
{
    Node& portrait = Picture(parent, "portrait", place);
    portrait.Get<Image>()->CatchesInput = false;
    Node& figure = portrait.AddChild("figure");
    figure.Stretch();
    figure.SetSizeDelta({0, -6});
    return figure;
}

EnergyView& AddEnergyBar(Node& bars)
{
    return *bars.AddChild("energy", &BuildEnergyView).Get<EnergyView>();
}

std::vector<SkillListItem> AddSkillBars(Node& bars)
{
    std::vector<SkillListItem> list;
    for (SkillType type : {SkillType::Explore, SkillType::Forage, SkillType::Build, SkillType::Fight})
    {
        auto* skill = bars.AddChild("skill", &BuildSkillView).Get<SkillView>();
        skill->ShowType(type);
        list.push_back({type, skill});
    }
    return list;
}

template<class Card> static void BuildCard(Node& node)
{
    static constexpr Vec2 Size{176, 176};

    node.SetSize(Size);
    Card& card = node.Add<Card>();
    card.back = Piece(node, "card", {}, Size).template Get<Image>();
    card.personName = &Words(node, "", {0, 57}, {164, 58});

    card.characterContainer = &AddPortrait(node, {-43, -26});

    float y = 18;
    card.energyView = &AddEnergyBar(node);
    card.energyView->Object->SetPosition({41, y});
    card.chargeView = node.AddChild("charge", &BuildChargeView).Get<ChargeView>();
    card.chargeView->Object->SetPosition({41, y + 22});
    card.chargeView->Object->SetActive(false);
    card.skillListView = &node.Add<SkillListView>();
    card.skillListView->viewList = AddSkillBars(node);
    for (const SkillListItem& skill : card.skillListView->viewList) skill.view->Object->SetPosition({41, y -= 22});

    card.effects = {&AddHealEffect(node)};
    card.animation = &node.Add<ClipPlayer>();
}

static void BuildBirdCard(Node& node)
{
    BuildCard<PersonBirdView>(node);
    PersonBirdView& card = *node.Get<PersonBirdView>();
    auto corner = [&](Vec2 at, Vec2 scale)
    {
        Node& part = Picture(node, "bird_corner_common_small");
        part.SetAnchors(at, at);
        part.SetPivot(at);
        part.SetScale(scale);
        part.Get<Image>()->CatchesInput = false;
        return part.Get<Image>();
    };
    card.cornerTR = corner({1, 1}, {1, 1});
    card.cornerTR->Object->SetSize({28, 28});
    card.cornerBR = corner({1, 0}, {1, 1});
    card.cornerBL = corner({0, 0}, {1, 1});
    card.cornerCommonBig = Sprites::Get("bird_corner_common_big");
    card.cornerCommonSmall = Sprites::Get("bird_corner_common_small");
    card.cornerRareBig = Sprites::Get("bird_corner_rare_big");
    card.cornerRareSmall = Sprites::Get("bird_corner_rare_small");
    card.cornerEpicBig = Sprites::Get("bird_corner_epic_big");
    card.cornerEpicSmall = Sprites::Get("bird_corner_epic_small");
}

static void RegisterPeople()
{
    MakeHealClip();
    Pool& views = Pool::Named("views");
    views.Register("CharacterView", &BuildCharacterView);
    views.Register("PersonView", &BuildCard<PersonView>);
    views.Register("PersonBirdView", &BuildBirdCard);
    views.Register("PersonMechView", &BuildCard<PersonMechView>);
    views.Register("PersonIndicator", &BuildPersonIndicator);
    Pool& stats = Pool::Named("stats");
    stats.Register("EnergyView", &BuildEnergyView);
    stats.Register("SkillView", &BuildSkillView);
    stats.Register("ChargeView", &BuildChargeView);
}

extern const Exhibit PeopleCards{.Register = &RegisterPeople};

}
