#include "app/GardenFinger.h"

#include "app/CarefulGardener.h"
#include "engine/core/Stage.h"
#include "garden/GameGarden.h"
#include "garden/board/GardenBoard.h"
#include "garden/board/pieces/GardenPiece.h"
#include "garden/board/pieces/GardenStorage.h"
#include "garden/board/tiles/GardenTile.h"
#include "story/logbook/LogbookView.h"

#include <fmt/format.h>
#include <stdexcept>

namespace ThornwakeIsland::GardenFinger
{

using namespace Engine;
using namespace Gardens;

static void Drag(Stage& stage, Vec2 from, Vec2 to)
{
    stage.Press(from);
    stage.Move(to, 0.3);
    stage.Run(0.5);
    stage.Release();
}

void FollowHand(Stage& stage)
{
    constexpr double OnceRound = 3.2;
    Node* hand = stage.Find("GardenHand");
    if (!hand || !hand->IsShown()) throw std::runtime_error("there is no hand to follow");
    GameGarden& garden = *hand->GetAbove<GameGarden>();
    const Vec2 from = garden.storageMain->Object->WorldPosition();
    Vec2 to = from;
    for (double end = Time::Now() + OnceRound; Time::Now() < end; stage.Step())
        if (Vec2 at = hand->WorldPosition(); (at - from).Length() > (to - from).Length()) to = at;
    Drag(stage, from, to);
}

static CarefulGardener::Piece Read(const GardenStorage& slot)
{
    CarefulGardener::Piece piece;
    if (!slot.item) return piece;
    const std::vector<int> code = slot.item->Encode();
    const int columns = slot.item->Tiles().Columns;
    for (int i = 2; i < int(code.size()); ++i)
        if (code[size_t(i)]) piece.push_back({(i - 2) % columns, (i - 2) / columns, GardenAdditionType(code[size_t(i)])});
    return piece;
}

static void Move(Stage& stage, GameGarden& garden)
{
    const GardenBoard& board = *garden.board;
    const GardenLevel& level = *garden.model->level;
    CarefulGardener gardener(garden.growth, level);
    for (int x = 0; x < level.sizeX; ++x)
        for (int y = 0; y < level.sizeY(); ++y)
            if (const GardenTile* tile = board.GetTile(x, y))
                gardener.At(x, y) = {tile->state, tile->stateRepeats, tile->stateRepeatsTarget};

    GardenStorage *from = nullptr, *free = nullptr;
    std::optional<CarefulGardener::Place> best;
    for (GardenStorage* slot : garden.storage)
    {
        std::optional<CarefulGardener::Place> place = gardener.Best(Read(*slot));
        if (place && (!best || place->Gain > best->Gain)) best = place, from = slot;
        if (slot->Activated() && !slot->item) free = slot;
    }
    if (free && (!best || best->Gain < CarefulGardener::Little))
        return Drag(stage, garden.storageMain->Object->WorldPosition(), free->Object->WorldPosition());
    if (!best) throw std::runtime_error("no piece fits anywhere");

    const PieceGrid& cells = from->item->Tiles();
    const Vec2 middle{(float(best->X) + float(cells.Columns) / 2) * board.tileSizeX,
                      -(float(best->Y) + float(cells.Rows) / 2) * board.tileSizeY};
    const float lift = (float(cells.Rows) / 2 + 0.18f) * board.tileSizeY; // the finger is below the piece
    Drag(stage, from->Object->WorldPosition(), board.Object->ToWorld(board.FromPerspective(middle) - Vec2{0, lift}));
}

// False also after the last bed, whose note closes the garden.
static bool IsOpen(const Ref<GameGarden>& garden)
{
    return garden && garden->model;
}

static void CloseNotes(Stage& stage, const Ref<GameGarden>& garden)
{
    while (IsOpen(garden) && garden->IsBusy())
    {
        stage.RunUntil([] { return !LogbookView::IsShown(); }, 60); // a story comes first
        if (Node* ok = stage.Find("note/ok"))
            stage.Tap(*ok);
        else
            throw std::runtime_error("the garden is busy without a note");
        stage.Run(3);
    }
}

static bool IsWon(Stage& stage, const Ref<GameGarden>& garden)
{
    constexpr int MostMoves = 200;
    CloseNotes(stage, garden);
    for (int move = 0; move < MostMoves && IsOpen(garden) && garden->model->running; ++move)
    {
        Move(stage, *garden);
        stage.Run(1.2);
    }
    stage.Run(5); // the harvest is seen, and a note opens
    return !IsOpen(garden) || garden->model->level->IsGoalAchieved();
}

static Ref<GameGarden> OpenGarden(const Stage& stage)
{
    Node* board = stage.Find("board");
    Ref<GameGarden> garden = board ? board->GetAbove<GameGarden>() : nullptr;
    if (!IsOpen(garden)) throw std::runtime_error("no garden is open");
    return garden;
}

void OpenLevel(Stage& stage, int level)
{
    Ref<GameGarden> garden = OpenGarden(stage);
    stage.RunUntil([&] { return garden->Level() || garden->IsBusy(); }, 10); // it may just be opening
    garden->Interrupt();
    if (!garden->model->LoadLevel(level)) throw std::runtime_error(fmt::format("there is no bed {}", level));
    stage.Run(1);
}

void PlayLevel(Stage& stage)
{
    Ref<GameGarden> garden = OpenGarden(stage);
    for (int attempts = 4; !IsWon(stage, garden); stage.Run(3))
    {
        if (--attempts == 0) throw std::runtime_error(fmt::format("level {} is lost again and again", garden->Level()));
        stage.Tap(*stage.Find("note/close note")); // and it begins anew
    }
}

}
