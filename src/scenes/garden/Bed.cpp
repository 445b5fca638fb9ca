#include "scenes/garden/Bed.h"

#include "engine/draw/Canvas.h"
#include "engine/draw/Image.h"
#include "engine/draw/Particles.h"
#include "engine/input/Button.h"
#include "garden/GardenController.h"
#include "garden/board/GardenBoardBorder.h"
#include "garden/board/WinterGardenBoard.h"
#include "garden/board/effects/GardenBug.h"
#include "garden/board/effects/GardenButton.h"
#include "garden/board/effects/GardenGenieItem.h"
#include "garden/board/effects/GardenParticle.h"
#include "garden/board/effects/GardenRays.h"
#include "garden/board/effects/ParticleView.h"
#include "garden/board/pieces/GardenPiece.h"
#include "garden/board/pieces/GardenStorage.h"
#include "garden/board/pool/PoolableParticles.h"
#include "garden/board/tiles/GardenTile.h"
#include "garden/board/tiles/GardenTileAddition.h"
#include "garden/board/tiles/GardenTileBar.h"
#include "garden/board/tiles/GardenTileIcon.h"
#include "rules/garden/Utilities.h"
#include "scenes/templates/Pieces.h"
#include "ui/motion/ImageAnimate.h"
#include "ui/text/FontManager.h"

namespace ThornwakeIsland::Gardens
{

using namespace Engine;
using namespace Pieces;
using namespace Utilities;

// Places on a bed, and pieces on their way there, count from the upper left corner.
static void PinTopLeft(Node& node)
{
    node.SetAnchors({0, 1}, {0, 1});
}

static Image& Still(Node& parent, const char* name)
{
    Image& image = parent.AddChild(name).Add<Image>();
    image.CatchesInput = false;
    return image;
}

// ---- Tiles ----

// A picture that stands on the tile with its foot.
static Image& TilePicture(Node& tile, const char* name)
{
    Image& image = Still(tile, name);
    image.Object->SetPivot({0.5f, 5 / 56.0f});
    return image;
}

static void BuildTile(Node& node)
{
    PinTopLeft(node);
    node.SetSize({42, 40});
    node.Add<Graphic>(); // to be tapped
    GardenTile& tile = node.Add<GardenTile>();
    tile.iconBefore = &TilePicture(node, "before");
    tile.iconBack = &TilePicture(node, "coming");
    tile.icon = &TilePicture(node, "picture");
    tile.iconAnimate = &tile.icon->Object->Add<ImageAnimate>();
    tile.iconAnimate->image = tile.icon;

    tile.aim = &Still(node, "aim");
    tile.aim->Object->SetSize({38, 35});
    tile.aim->Color = {1, 0.97f, 0.88f, 0.3f};
    tile.aim->SetEnabled(false);

    Node& glow = node.AddChild("glow");
    glow.SetSize({34, 30});
    tile.glow = &glow.Add<Particles>();
    tile.glow->Rate = 7;
    tile.glow->Life = 0.8f;
    tile.glow->Speed = 8;
    tile.glow->Size = 2;

    tile.marks = &node.AddChild("marks");
    tile.marks->Stretch();
}

static void BuildTileBar(Node& node)
{
    GardenTileBar& bar = node.Add<GardenTileBar>();
    bar.canvasGroup = &node.Add<CanvasGroup>();
    bar.canvasGroup->CatchesInput = false;
    Node& room = Bar(node, {-6, -13}, {24, 10});
    bar.bar = &Fill(room, "general_bar_green");
    bar.text = &Words(node, "", {12, -12}, {14, 14}, {}, 10); // beside the bar: on it a 1 reads as the end of the green
    bar.text->PlainColor = false;
    bar.text->Color = FontManager::GetShaderColor({"scenery"});
}

static void BuildTileIcon(Node& node)
{
    GardenTileIcon& icon = node.Add<GardenTileIcon>();
    icon.icon = &node.Add<Image>();
    icon.icon->CatchesInput = false;
}

static void BuildBug(Node& node)
{
    node.SetSize({32, 26});
    GardenBug& swarm = node.Add<GardenBug>();
    swarm.canvasGroup = &node.Add<CanvasGroup>();
    for (int i = 0; i < 3; ++i)
    {
        Image* snail = Picture(node, "garden_snail").Get<Image>();
        snail->CatchesInput = false;
        swarm.bugs.emplace_back().image = snail;
    }
}

// ---- Pieces ----

static void BuildPiece(Node& node)
{
    PinTopLeft(node);
    node.Add<Graphic>(); // to be taken
    GardenPiece& piece = node.Add<GardenPiece>();
    piece.canvasGroup = &node.Add<CanvasGroup>();
    piece.holder = &node.AddChild("cells");
}

static void BuildAddition(Node& node)
{
    GardenTileAddition& cell = node.Add<GardenTileAddition>();
    Node& back = Piece(node, "plate_have", {}, {});
    back.Stretch();
    cell.background = back.Get<Image>();
    cell.icon = &Still(node, "icon");
}

static void BuildBorderItem(Node& node)
{
    GardenBoardBorderItem& item = node.Add<GardenBoardBorderItem>();
    item.image = &node.Add<Image>();
    item.image->CatchesInput = false;
}

// ---- The air ----

static void BuildParticle(Node& node)
{
    GardenParticle& particle = node.Add<GardenParticle>();
    particle.particles = &node.AddChild("trail").Add<Particles>();
    particle.particles->Rate = 40;
    particle.particles->Life = 0.4f;
    particle.particles->Speed = 6;
    particle.particles->Size = 2;
    particle.particles->EndSize = 0;
    particle.particles->Colors = {Cream, {1, 0.95f, 0.65f, 0}};
    particle.image = &Still(node, "icon");
}

static void BuildRays(Node& node)
{
    GardenRays& light = node.Add<GardenRays>();
    light.sun = {GetColor32(0xfff2a659), GetColor32(0xfad15c33), GetColor32(0xfff7e04d)};
    light.rainbow = {GetColor32(0xde5c404d), GetColor32(0xfad15c4d), GetColor32(0x8fb54a4d), GetColor32(0x4fbaba4d),
                     GetColor32(0xb063cf4d)};
    light.shade = &Still(node, "shade");
    light.shade->Object->Stretch();
    Node& fan = node.AddChild("rays");
    fan.SetAnchors({0.5f, 1}, {0.5f, 1});
    light.alpha = &fan.Add<CanvasGroup>();
    for (int i = 0; i < 7; ++i)
    {
        Image& ray = Still(fan, "ray");
        ray.Object->SetPivot({0.5f, 1});
        ray.Object->SetPosition({0, 60});
        ray.Object->SetSize({34, 900});
        ray.Object->SetAngle(float(i - 3) * 13);
        light.rays.push_back(&ray);
    }
}

static void BuildBurst(Node& node, int count, float speed, Rgba color)
{
    PoolableParticles& burst = node.Add<PoolableParticles>();
    burst.particles = &node.Add<Particles>();
    burst.particles->Loop = false;
    burst.particles->Rate = 0;
    burst.particles->Burst = count;
    burst.particles->Duration = 1;
    burst.particles->Picture = Sprites::Get("icons_star");
    burst.particles->Life = 0.5f;
    burst.particles->LifeSpread = 0.3f;
    burst.particles->Speed = speed;
    burst.particles->SpeedSpread = speed / 2;
    burst.particles->Pull = {0, -120};
    burst.particles->EndSize = 0.2f;
    burst.particles->Spin = 200;
    burst.particles->Color = color;
}

std::vector<PoolDefinition> BedPools()
{
    return {
        {"GardenTile", &BuildTile, 24, 24},
        {"GardenTileBar", &BuildTileBar, 8, 24},
        {"GardenTileIcon", &BuildTileIcon, 24, 48},
        {"GardenBug", &BuildBug, 4, 4},
        {"GardenPiece", &BuildPiece, 4, 4},
        {"GardenTileAddition", &BuildAddition, 8, 12},
        {"GardenBoardBorderItem", &BuildBorderItem, 14, 14},
        {"GardenParticle", &BuildParticle, 8, 24},
        {"GardenRays", &BuildRays, 1, 2},
        {"GardenFeast", [](Node& node) { BuildBurst(node, 12, 70, {}); }, 4, 4},
        {"GardenSpecialRainClick", [](Node& node) { BuildBurst(node, 10, 50, GetColor(0x9fe3cd)); }, 1, 2},
        {"GardenSpecialSunClick", [](Node& node) { BuildBurst(node, 10, 50, GetColor(0xfff2a6)); }, 1, 2},
        {"GardenSpecialRainbowClick", [](Node& node) { BuildBurst(node, 16, 70, GetColor(0xfbdcf3)); }, 1, 2},
        {"GardenGenieItem", [](Node& node) { node.Add<GardenGenieItem>(); }, 0, 1},
    };
}

// ---- The bed ----

static GardenStorage& AddStorage(Node& box, const char* name, Vec2 place, Vec2 size, const char* card)
{
    Node& slot = Piece(box, card, place, size);
    slot.Name = name;
    Piece(slot, "well", {}, size - Vec2{16, 16}).Get<Image>()->CatchesInput = false;
    GardenStorage& storage = slot.Add<GardenStorage>();
    storage.background = slot.Get<Image>();
    storage.backDisabled = Sprites::Get("card");
    if (name == std::string_view("side")) storage.textDisabled = &Words(slot, "", {}, size - Vec2{28, 20}, Dusk, 8);
    return storage;
}

static void AddBorder(GardenBoard& board)
{
    board.border = &board.Object->AddChild("border").Add<GardenBoardBorder>();
    PinTopLeft(*board.border->Object);
    board.border->corner = {Sprites::Get("garden_peg"), Sprites::Get("garden_peg_red")};
    board.border->imageH = {Sprites::Get("garden_string_h"), Sprites::Get("garden_string_h_red")};
    board.border->imageV = {Sprites::Get("garden_string_v"), Sprites::Get("garden_string_v_red")};
}

static void AddRain(GardenBoard& board)
{
    Node& cloud = board.Object->AddChild("rain");
    cloud.SetAnchors({0.5f, 1}, {0.5f, 1});
    cloud.SetPosition({0, -30});
    cloud.SetSize({270, 20});
    Particles& rain = cloud.Add<Particles>();
    rain.Loop = false;
    rain.Duration = 1.4f;
    rain.Rate = 220;
    rain.Life = 0.8f;
    rain.Speed = 330;
    rain.SpeedSpread = 60;
    rain.Direction = 262;
    rain.DirectionSpread = 1;
    rain.Size = 2;
    rain.Trail = 0.06f;
    rain.Color = {0.75f, 0.94f, 0.95f, 1};
    board.effectRain = &rain;
}

Image& AddBed(Node& panel, GardenController& garden)
{
    const bool isWinter = garden.growth.IsWinter();
    Node& box = panel.AddChild("bed");
    box.SetSize({280, 480});
    Piece(box, "card", {0, 74}, {288, 308});
    Image& background = *Picture(box, isWinter ? "winter_back_F" : "garden_back_2", {0, 74}).Get<Image>();

    garden.storageMain = &AddStorage(box, "main", {0, -147}, {84, 84}, "card_selected");
    garden.storageMain->isMain = true;
    garden.storage = {garden.storageMain, &AddStorage(box, "side", {103, -147}, {70, 66}, "card")};

    // In winter the bed ends further up, and so does the way from there to the slots.
    const float below = isWinter ? 25 : 0;
    Node& ground = box.AddChild("board");
    ground.SetPivot({0, 1});
    ground.SetAnchors({0, 1}, {0, 1});
    ground.SetPosition({0, -below});
    ground.SetSize({280, 330 - below});
    ground.Add<Graphic>(); // a drag can begin anywhere on it
    garden.board = isWinter ? &ground.Add<WinterGardenBoard>() : &ground.Add<GardenBoard>();
    garden.board->middle = {140, below - 189};
    AddBorder(*garden.board);
    AddRain(*garden.board);
    return background;
}

void AddAir(Node& panel, GardenController& garden)
{
    Node& air = panel.AddChild("air");
    air.Stretch();
    garden.particles = &air.Add<ParticleView>();
    garden.particles->holder = &air;
}

GardenButton& AddBooster(Node& parent, const char* name, const char* icon, Vec2 place)
{
    Node& node = Piece(parent, "button_gem", place, {90, 40});
    node.Name = name;
    GardenButton& booster = node.Add<GardenButton>();
    booster.button = &node.Add<Button>();
    booster.button->Picture = booster.buttonImage = node.Get<Image>();
    booster.disabledButton = Sprites::Get("button_disabled");
    Picture(node, icon, {-27, 1});
    booster.textPrice = &Words(node, "", {6, 1}, {30, 18}, Cream);
    booster.textLocked = &Words(node, "", {15, 1}, {54, 28}, Dusk, 8);
    booster.iconReward = Picture(node, "icons_diamond", {31, 1}).Get<Image>();
    return booster;
}

}
