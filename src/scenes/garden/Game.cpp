#include "scenes/garden/Game.h"

#include "engine/draw/Image.h"
#include "engine/input/Button.h"
#include "garden/GameGarden.h"
#include "garden/board/GardenBoard.h"
#include "garden/board/effects/GardenButton.h"
#include "garden/board/effects/SnapshotFactory.h"
#include "garden/hud/GardenGoalPointItem.h"
#include "garden/hud/GardenHand.h"
#include "garden/hud/GardenHeader.h"
#include "scenes/Subjects.h"
#include "scenes/garden/Bed.h"
#include "scenes/garden/Notes.h"
#include "scenes/garden/Tools.h"
#include "scenes/templates/Pieces.h"
#include "ui/motion/ImageAnimate.h"

#include <algorithm>
#include <iterator>

namespace ThornwakeIsland::Gardens
{

using namespace Engine;
using namespace Pieces;

// ---- Above the bed ----

static void FillGoal(Node& node, GardenGoalItem& goal)
{
    Node& well = Piece(node, "well", {}, {});
    well.Stretch();
    node.SetAnchors({0, 0.5f}, {0, 0.5f});
    node.SetPivot({0, 0.5f});
    node.SetSize({58, 40});
    goal.icon = Picture(node, "icons_star", {0, 9}).Get<Image>();
    goal.check = Picture(node, "icons_done", {0, -9}).Get<Image>();
    goal.text = &Words(node, "", {0, -9}, {-4, 14}); // as wide as the goal is
    goal.text->Object->SetAnchors({0, 0.5f}, {1, 0.5f});
}

static void BuildGoal(Node& node)
{
    FillGoal(node, node.Add<GardenGoalItem>());
}

static void BuildPointGoal(Node& node)
{
    GardenGoalPointItem& goal = node.Add<GardenGoalPointItem>();
    FillGoal(node, goal);
    goal.iconAnimate = &goal.icon->Object->Add<ImageAnimate>();
    goal.iconAnimate->image = goal.icon;
    for (const char* turn :
         {"icons_star", "garden_star_1", "garden_star_2", "garden_star_3", "garden_star_2", "garden_star_1", "icons_star"})
        goal.sprites.insert(goal.sprites.end(), 2, Sprites::Get(turn));
}

static void BuildHand(Node& node)
{
    GardenHand& hand = node.Add<GardenHand>();
    hand.icon = &node.Add<Image>(Sprites::Get("garden_hand"));
    hand.icon->CatchesInput = false;
    hand.handDown = Sprites::Get("garden_hand_down");
}

static void AddHeader(Node& screen, GameGarden& garden)
{
    constexpr float Height = 54, Moves = 62, Edge = 8;
    Node& head = screen.AddChild("head");
    head.SetAnchors({0, 0.9f}, {1, 0.9f}); // over the hill, when there is no room above the bed
    head.SetPosition({0, 16});
    head.SetSizeDelta({-2 * Edge, Height});
    GardenHeader& header = head.Add<GardenHeader>();

    Node& card = Piece(head, "card", {}, {});
    card.Stretch();
    card.SetPivot({0, 0.5f});
    header.card = &card;
    header.besideCard = Moves + Edge;
    Node& level = Piece(card, "badge", {}, {24, 22});
    level.SetAnchors({0, 0.5f}, {0, 0.5f});
    level.SetPosition({19, 0});
    header.levelText = &Words(level, "", {0, 1}, {22, 16}, Cream);
    header.goalHolder = &card.AddChild("goals");
    header.goalHolder->Stretch();
    header.goalHolder->SetPivot({0, 0.5f});
    header.goalHolder->SetPosition({36, 0});
    header.goalHolder->SetSizeDelta({-36 - 40, 0});

    Node& reward = card.AddChild("reward");
    reward.SetAnchors({1, 0.5f}, {1, 0.5f});
    reward.SetPosition({-21, 0});
    header.rewardImage = &reward.Add<Image>();
    header.rewardGenieTarget = &reward;

    Node& moves = Piece(head, "card", {}, {Moves, Height});
    moves.SetAnchors({1, 0.5f}, {1, 0.5f});
    moves.SetPosition({-Moves / 2, 0});
    header.movesObject = &moves;
    header.moveImage = Picture(moves, "garden_moves", {0, 12}).Get<Image>();
    header.moveWarning = Sprites::Get("garden_moves_few");
    header.movesText = &Words(moves, "", {0, -9}, {50, 20}, Ink, 16);
    header.colorMoves = Ink;
    header.colorWarning = Brick;
    garden.header = &header;
}

// ---- Below it ----

static Button& AddKey(Node& box, GameGarden& garden, const char* name, const char* icon, Vec2 place, void (GameGarden::*does)())
{
    Button& key = Heard(RoundKey(box, name, icon, place));
    key.Clicked.Add(&garden, does);
    return key;
}

static void AddPanel(Node& screen, GameGarden& garden)
{
    constexpr float Width = 90;
    Node& panel = screen.AddChild("help");
    panel.SetPosition({0, -215});
    panel.SetSize({280, 42});
    garden.panel = &panel;
    auto add = [&](const char* name, const char* icon, int place, void (GameGarden::*does)())
    {
        GardenButton& booster = AddBooster(panel, name, icon, {float(place) * (Width + 2), 0});
        booster.Object->SetSize({Width, 40});
        Heard(*booster.button).Clicked.Add(&garden, does);
        return &booster;
    };
    garden.buttonDiscard = add("new piece", "garden_new_piece", -1, &GameGarden::SpecialBuyDiscard);
    if (garden.season == Season::Winter)
    {
        garden.buttonSun = add("sun", "garden_sun_min", 0, &GameGarden::SpecialBuySun);
        garden.buttonRain = add("rain", "garden_water_min", 1, &GameGarden::SpecialBuyRain);
    }
    else
    {
        garden.buttonShovel = add("lettuce", "garden_lettuce", 0, &GameGarden::SpecialBuyShovel);
        garden.buttonMoves = add("moves", "garden_moves", 1, &GameGarden::SpecialBuyMoves);
    }
}

GameGarden& AddGame(Node& parent, Season season)
{
    GameGarden* garden = nullptr;
    parent.AddChild(season == Season::Winter ? "GameGardenWinter" : "GameGarden",
                    [&](Node& screen)
                    {
                        screen.Stretch();
                        Node& boards = Piece(screen, "strip", {}, {}); // they also catch what misses the bed
                        boards.Stretch();
                        boards.SetSizeDelta({0, 120}); // behind a phone's camera, too
                        std::vector<PoolDefinition> pools = BedPools();
                        std::ranges::copy(NotePools(), std::back_inserter(pools));
                        pools.push_back({"GardenGoalItem", &BuildGoal, 4, 7});
                        pools.push_back({"GardenGoalPointItem", &BuildPointGoal, 0, 1});
                        pools.push_back({"GardenHand", &BuildHand, 1, 1});
                        screen.AddChild("pools").Add<Pooler>().PoolDefinitions = std::move(pools);

                        garden = &screen.Add<GameGarden>();
                        garden->season = season;
                        garden->growth.season = season;
                        AddPanel(screen, *garden); // below the bed, so that no piece is carried under it
                        garden->background = &AddBed(screen, *garden);
                        Node& box = *garden->board->Object->Parent();
                        AddKey(box, *garden, "close garden", "icons_close", {-122, -147}, &GameGarden::OnCloseClick);
                        AddKey(box, *garden, "recipes", "icons_question", {-84, -147}, &GameGarden::OnHelp);
                        garden->buttonPack = &AddKey(box, *garden, "pack", "garden_card_parcel", {-103, -112}, &GameGarden::OnPack);
                        garden->board->Object->ToFront(); // with the piece that is carried
                        AddHeader(screen, *garden);
                        AddAir(screen, *garden);
                        garden->snapshotFactory = &screen.AddChild("snapshots").Add<SnapshotFactory>();
                        AddNotes(screen, *garden);
                    });
    return *garden;
}

static GameGarden& Open(Engine::Node& screen, Season season, int level)
{
    GardenSaveGame save;
    save.season = season;
    save.levelId = level;
    Pooler::Destroy(); // the page before this one goes only at the end of the frame
    GameGarden& garden = AddGame(screen, season);
    garden.Init(save);
    return garden;
}

static void OpenWithTools(Engine::Node& screen, Season season, int level)
{
    GameGarden& garden = Open(screen, season, level);
    garden.noIntro = true;
    AddTools(screen, garden).SetActive(true);
}

// Opens a sample note, with all that the notes of the beds leave out.
static void OpenNote(Engine::Node& screen)
{
    constexpr const char* Note = R"(<garden><popups><popup id="sample">
        <title i18n="44110"/><image value="half" background="true">garden_back_0</image><text i18n="44175"/>
        <chainAnimate>ROSE</chainAnimate><buttonOk i18n="44112"/><button i18n="44176"/></popup></popups></garden>)";
    GameGarden& garden = Open(screen, Season::Summer, 23);
    garden.noIntro = true;
    garden.model->popups.merge(ReadPopups(Note));
    garden.AddPopup("sample");
}

}

namespace ThornwakeIsland
{

extern const Exhibit GardenGames{
    .Pages = {
        {"GameGarden", [](Engine::Node& screen) { Gardens::Open(screen, Gardens::Season::Summer, 0); }},
        {"GameGardenWinter", [](Engine::Node& screen) { Gardens::Open(screen, Gardens::Season::Winter, 16); }},
        {"GardenPopup", &Gardens::OpenNote},
        {"GardenTools", [](Engine::Node& screen) { Gardens::OpenWithTools(screen, Gardens::Season::Summer, 23); }},
        {"WinterGardenTools", [](Engine::Node& screen) { Gardens::OpenWithTools(screen, Gardens::Season::Winter, 8); }},
    }};

}
