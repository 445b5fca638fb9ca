#include "scenes/templates/Fight.h"

#include "engine/core/Pool.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Image.h"
#include "engine/draw/Mask.h"
#include "engine/draw/Particles.h"
#include "engine/draw/clips/ClipPlayer.h"
#include "engine/input/Button.h"
#include "engine/input/ScrollView.h"
#include "engine/layout/FitToContent.h"
#include "engine/layout/LayoutElement.h"
#include "engine/layout/VerticalLayout.h"
#include "scenes/templates/Pieces.h"
#include "story/fight/FightArenaView.h"
#include "story/fight/FightStatusView.h"
#include "story/fight/FightView.h"
#include "story/fight/FighterCards.h"
#include "ui/dialogs/DialogCanvas.h"
#include "ui/people/EnergyView.h"
#include "ui/text/FontManager.h"
#include "ui/widgets/HoldButton.h"

namespace ThornwakeIsland
{

using namespace Engine;
using namespace Pieces;

static constexpr Vec2 CardSize{80, 120}; // three of them stand below one another on the smallest phone
static constexpr Rgba Mint{0x9f / 255.f, 0xe3 / 255.f, 0xcd / 255.f, 1},
    Apricot{0xf5 / 255.f, 0x92 / 255.f, 0x56 / 255.f, 1}; // the party's, the enemy's

// ---- How fighters come, fall and leave ----

static void MakeClips()
{
    const Vec2 there{0, 0}, upright{1, 1};
    for (auto [name, side] : {std::pair("personIntro", -1.f), std::pair("enemyIntro", 1.f)})
        Clip::Make(name, 0.9f)
            .Place("card", {{0, {side * 140, 0}}, {0.4f, {side * 140, 0}}, {0.9f, there, Ease::OutBack}})
            .Place("card/stand/figure", {{0, there}})
            .Scale("card/stand/figure", {{0, upright}})
            .Angle("card/stand/figure", {{0, 0}});
    for (auto [name, side] : {std::pair("personDead", 1.f), std::pair("enemyDead", -1.f)})
        Clip::Make(name, 0.5f)
            .Angle("card/stand/figure", {{0, 0}, {0.5f, side * 84, Ease::OutBounce}})
            .Place("card/stand/figure", {{0, there}, {0.5f, {side * 33, 8}, Ease::OutQuad}})
            .Scale("card/stand/figure", {{0, upright}, {0.5f, {0.7f, 0.7f}, Ease::OutQuad}}); // taller than the card is wide
    Clip::Make("personFightHeal", 0.5f)
        .Scale("card", {{0, upright}, {0.15f, {1.06f, 1.06f}, Ease::OutQuad}, {0.5f, upright, Ease::OutBack}});
    Clip::Make("personRunaway", 0.7f)
        .Scale("card/stand/figure", {{0, {-1, 1}}})
        .Place("card", {{0, there}, {0.1f, {0, 6}, Ease::OutQuad}, {0.2f, there, Ease::InQuad}, {0.7f, {-140, 0}, Ease::InQuad}});
    Clip::Make("attackHint", 2)
        .Active("hint", {{0, true}, {2, false}})
        .Scale("hint", {{0, {0, 0}}, {0.5f, {0, 0}}, {0.8f, upright, Ease::OutBack}, {1.7f, upright}, {2, {0, 0}, Ease::InBack}});
}

// ---- Cards ----

static void FillCard(FighterCard& card)
{
    Node& node = *card.Object;
    node.SetSize(CardSize);
    card._animation = &node.Add<ClipPlayer>();

    Node& ground = node.AddChild("card");
    ground.Stretch();
    Piece(ground, "card", {}, {}).Stretch();
    Picture(ground, "portrait", {0, 2});
    Node& stand = ground.AddChild("stand");
    stand.SetAnchors({0.5f, 0}, {0.5f, 0});
    stand.SetPosition({0, 16});
    card.characterContainer = &stand.AddChild("figure");
    card.characterContainer->SetPivot({0.5f, 0});

    ground.AddChild("energy",
                    [&](Node& row)
                    {
                        row.SetAnchors({0.5f, 0}, {0.5f, 0});
                        row.SetPosition({0, 10});
                        EnergyView& energy = row.Add<EnergyView>();
                        card.energyView = &energy;
                        Node& room = Bar(row, {}, {70, 12});
                        energy.energyDifImage = &Fill(room, "general_bar_gain");
                        energy.fullImage = &Fill(room, "general_bar_red");
                        energy.statText = &Words(row, "", {}, {64, 12}, FontManager::GetShaderColor({"scenery"}), 8);
                        energy.statText->PlainColor = false;
                    });
}

static void BuildEnemyItem(Node& node)
{
    FillCard(node.Add<EnemyItemView>());
}

static void BuildPersonItem(Node& node)
{
    PersonItemView& card = node.Add<PersonItemView>();
    FillCard(card);
    card.deadImage = &Picture(*node.Find("card"), "fight_down", {20, -18});
    Node& spring = node.Find("card")->AddChild("sparks");
    spring.SetPosition({0, -20});
    spring.SetSize({50, 30});
    Particles& sparks = spring.Add<Particles>();
    sparks.Picture = Sprites::Get("icons_plus");
    sparks.Loop = false;
    sparks.Duration = 0.6f;
    sparks.Rate = 12;
    sparks.Speed = 40;
    sparks.DirectionSpread = 10;
    sparks.Colors = {{1, 1, 1, 1}, {1, 1, 1, 0}};
    card.HealParticleSystem = &sparks;
}

// ---- The arena ----

static FightStatusView& AddWheel(Node& arena)
{
    Node& node = Picture(arena, "fight_wheel");
    node.Name = "wheel";
    FightStatusView& wheel = node.Add<FightStatusView>();
    wheel.radius = 29;
    wheel.friendlyActiveSprite = Sprites::Get("fight_ours_active");
    wheel.friendlyInactiveSprite = Sprites::Get("fight_ours");
    wheel.enemyActiveSprite = Sprites::Get("fight_theirs_active");
    wheel.enemyInactiveSprite = Sprites::Get("fight_theirs");
    wheel.container = &node.AddChild("ring");
    wheel.sword = &Picture(node, "fight_sword");
    wheel.sword->SetPivot({0.5f, 0.3f});
    wheel.sword->SetPosition({0, 0});

    Node& strengths = Piece(node, "slot", {0, -60}, {84, 20});
    Picture(strengths, "icons_fight");
    wheel.peopleStatsText = &Words(strengths, "", {-25, 0}, {30, 14}, Mint);
    wheel.enemyStatsText = &Words(strengths, "", {25, 0}, {30, 14}, Apricot);
    return wheel;
}

static ScrollView& AddParty(Node& arena)
{
    Node& window = arena.AddChild("party");
    window.SetAnchors({0, 0}, {0, 1});
    window.SetPivot({0, 0.5f});
    window.SetSizeDelta({CardSize.X, 0});
    window.Add<Graphic>();
    window.Add<RectMask>();
    ScrollView& scroll = window.Add<ScrollView>();
    Node& cards = window.AddChild("cards");
    cards.SetAnchors({0, 1}, {1, 1});
    cards.SetPivot({0.5f, 1});
    VerticalLayout& column = cards.Add<VerticalLayout>();
    column.Spacing = 2;
    column.Alignment = Align::Center;
    cards.Add<LayoutElement>();
    cards.Add<FitToContent>().Fit = {false, true};
    scroll.Content = &cards;
    return scroll;
}

// The horizon stands a little below the middle.
static void AddBeach(Node& arena)
{
    constexpr float Horizon = 0.42f;
    Node& beach = arena.AddChild("beach");
    beach.Stretch();
    beach.SetSizeDelta({6, 8});
    for (auto [picture, low, high] : {std::tuple("fight_sky", Horizon, 1.f), std::tuple("fight_beach", 0.f, Horizon)})
    {
        Node& part = Piece(beach, picture, {}, {});
        part.Stretch();
        part.SetAnchors({0, low}, {1, high});
    }
    for (auto [picture, at] :
         {std::tuple("cloud", Vec2{0.5f, 0.9f}), std::tuple("cloud", Vec2{0.8f, 0.76f}), std::tuple("camp_palm", Vec2{0.82f, 0.19f}),
          std::tuple("crate", Vec2{0.5f, 0.12f}), std::tuple("barrel", Vec2{0.58f, 0.14f})})
        Picture(beach, picture).SetAnchors(at, at);
}

static FightArenaView* AddArena(Node& page)
{
    Node& node = page.AddChild("arena");
    node.Stretch();
    node.SetPosition({3, 46});
    node.SetSizeDelta({-26, -112});
    AddBeach(node);
    FightArenaView& arena = node.Add<FightArenaView>();
    arena.PeopleScroll = &AddParty(node);
    arena.peopleContainer = arena.PeopleScroll->Content;
    arena.others = &RoundKey(node, "others", "arrow", {});
    arena.others->Object->SetAnchors({0, 0}, {0, 0});
    arena.others->Object->SetPosition({CardSize.X + 18, 20});
    arena.enemyContainer = &node.AddChild("enemy");
    arena.enemyContainer->SetAnchors({1, 0.5f}, {1, 0.5f});
    arena.enemyContainer->SetPivot({1, 0.5f});
    arena.enemyContainer->SetSize(CardSize);
    arena.fightStatusView = &AddWheel(node);
    return &arena;
}

// ---- Buttons ----

struct KeyLook
{
    const char* Name;
    const char* Picture;
    float Left, Right; // shares of the row
    float Height, Y;
    float Margin; // beside the words
    float Letters;
};

static HoldButton* AddHold(Node& keys, const KeyLook& look, Label*& text)
{
    Node& node = Piece(keys, look.Picture, {}, {});
    node.Name = look.Name;
    node.SetAnchors({look.Left, 0}, {look.Right, 0});
    node.SetPosition({0, look.Y});
    node.SetSizeDelta({-4, look.Height});
    text = &Words(node, "", {}, {}, Ink, look.Letters);
    text->Object->Stretch();
    text->Object->SetPosition({0, 1});
    text->Object->SetSizeDelta({-2 * look.Margin, -8});

    HoldButton& button = node.Add<HoldButton>();
    Image* ground = node.Get<Image>();
    button.onDown.Add(&button, [ground] { ground->Shade = {0.8f, 0.8f, 0.8f, 1}; });
    button.onUp.Add(&button, [ground] { ground->Shade = {}; });
    return &button;
}

static void AddIcon(const HoldButton& button, const char* picture, float left, Image** image = nullptr)
{
    Node& icon = Picture(*button.Object, picture, {left, 1});
    icon.SetAnchors({0, 0.5f}, {0, 0.5f});
    if (image) *image = icon.Get<Image>();
}

static void AddHint(Node& page, FightView& fight)
{
    Node& hint = Piece(page, "tag", {0, 104}, {150, 26});
    hint.Name = "hint";
    hint.SetAnchors({0.5f, 0}, {0.5f, 0});
    hint.SetActive(false);
    Node& point = Picture(hint, "tag_point", {0, 1});
    point.SetAnchors({0.5f, 0}, {0.5f, 0});
    point.SetPivot({0.5f, 1});
    fight.attackTextIntro = &Words(hint, "", {}, {138, 16});
}

static void BuildFight(Node& node, FightView& fight)
{
    fight.background = &Piece(node, "logbook_page", {}, {});
    fight.arena = AddArena(node);

    Node& keys = node.AddChild("keys");
    keys.SetAnchors({0, 0}, {1, 0});
    keys.SetPosition({3, 48});
    keys.SetSizeDelta({-22, 84});
    fight.attack = AddHold(keys, {"attack", "answer_fight", 0, 1, 40, 64, 32, 13}, fight.attackText);
    fight.escape = AddHold(keys, {"escape", "answer_escape", 0, 0.66f, 34, 22, 10, 11}, fight.escapeText);
    fight.heal = AddHold(keys, {"heal", "button", 0.66f, 1, 34, 22, 20, 9}, fight.healText);
    fight.healText->Object->SetPosition({8, 1});
    AddIcon(*fight.attack, "icons_fight", 20);
    AddIcon(*fight.heal, "potion_bottle", 15, &fight.healIcon);
    fight.hasHeal = Sprites::Get("potion_bottle");
    fight.noHeal = Sprites::Get("fight_no_potion");

    AddHint(node, fight);
    fight._animation = &node.Add<ClipPlayer>();
}

void AddFight(DialogCanvas& canvas)
{
    MakeClips();
    Pool& views = Pool::Named("views");
    views.Register("EnemyItemView", &BuildEnemyItem);
    views.Register("PersonItemView", &BuildPersonItem);
    canvas.mainContainer->AddChild("fight",
                                   [&](Node& node)
                                   {
                                       FightView& fight = node.Add<FightView>();
                                       fight.dialogCanvas = &canvas;
                                       fight.preventClicks = true;
                                       BuildFight(node, fight);
                                   });
}

}
