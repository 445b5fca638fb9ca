#include "content/language/Texts.h"
#include "engine/draw/Image.h"
#include "engine/input/Button.h"
#include "garden/hud/GardenProgressBar.h"
#include "garden/popups/GardenPopupPack.h"
#include "scenes/Subjects.h"
#include "scenes/templates/Pieces.h"

// What a garden could show, too, and none does yet.
namespace ThornwakeIsland::Gardens
{

using namespace Engine;
using namespace Pieces;

static void ShowPack(Node& screen)
{
    constexpr Vec2 Card{64, 96};
    Node& row = Piece(screen, "panel", {}, {236, 190});
    GardenPopupPack& pack = row.Add<GardenPopupPack>();
    for (int place : {-1, 0, 1})
    {
        Node& card = Piece(row, "card", {float(place) * (Card.X + 6), 20}, Card);
        pack.images.push_back(Picture(Piece(card, "well", {}, Card - Vec2{6, 6}), "bird_kiwi").Get<Image>());
        pack.corners.push_back(Picture(card, "rivet_common_big", Card / 2 - Vec2{6, 6}).Get<Image>());
    }
    pack.spriteEpic = Sprites::Get("rivet_epic_big");
    pack.spriteRare = Sprites::Get("rivet_rare_big");
    pack.spriteCommon = Sprites::Get("rivet_common_big");
    pack.spriteWoodpecker = Sprites::Get("bird_woodp");
    pack.spriteRooster = Sprites::Get("bird_cock");
    pack.spriteKiwi = Sprites::Get("bird_kiwi");
    pack.spritePigeon = Sprites::Get("bird_pigeon");
    pack.Init();
    Key(row, "stop", Texts::Ok, {0, -62}, {100, 30}).Clicked.Add(&pack, &GardenPopupPack::SetReward);
}

// Three that are filled by a tenth, by a third and whole.
static void ShowBars(Node& screen)
{
    float place = 30;
    for (float filled : {0.1f, 0.33f, 1.0f})
    {
        Node& room = Bar(screen, {0, place}, {124, 14});
        GardenProgressBar& bar = room.Add<GardenProgressBar>();
        bar.bar = &Fill(room, "general_bar_green");
        bar.SetProgress(filled);
        place -= 30;
    }
}

}

namespace ThornwakeIsland
{

extern const Exhibit LooseGardenViews{.Pages = {{"GardenPopupPack", &Gardens::ShowPack}, {"GardenProgressBar", &Gardens::ShowBars}}};

}
