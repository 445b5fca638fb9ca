/*
 * Sets up a single bed to play on, without the rest of the garden's screen. The constructor builds
 * camera, pools, controller and bed, then makes the model, hands the controller to slots and
 * board, and loads and starts the level. Drop deals a piece if one is named, asks FingerFor where
 * the finger must be, and leaves the rest to Drag. The controller keeps in one field what it is
 * told about the level's end.
 */
#pragma once

#include "engine/core/Stage.h"
#include "engine/draw/Camera.h"
#include "garden/GardenController.h"
#include "garden/board/GardenBoard.h"
#include "garden/board/pieces/GardenPiece.h"
#include "garden/board/pieces/GardenStorage.h"
#include "garden/board/tiles/GardenTile.h"
#include "garden/board/tiles/GardenTileAddition.h"
#include "scenes/garden/Bed.h"

#include <algorithm>
#include <fmt/format.h>
#include <string>

namespace ThornwakeIsland::Gardens
{

// A bed without header, notes and rewards. It remembers how its level ended, or what the last look at it found.
class TestController : public GardenController
{
public:
    EndGameType end = EndGameType::NO_END;

    void EndGame(EndGameType type) override
    {
        end = type;
        model->running = false;
    }
    void TryCancelAllHighlights() override
    {
        // A real ending stays: once running is false, clearing the highlights no longer touches
        // it.
        if (model->running) end = EndGameType::NO_END;
    }
    void TryHighlightingSpecials() override { end = EndGameType::NO_END_HAS_SPECIAL; }
    void TryHighlightingUseStorage() override { end = EndGameType::NO_END_HAS_STORAGE; }
    void TryHighlightingDragToStorage() override { end = EndGameType::NO_END_STORAGE_EMPTY; }
};

// It lies on a stage of its own, and is played with one finger.
class LooseBed
{
public:
    // A level of the table, or a row of one.
    LooseBed(Season season, int level, std::string_view row = {})
    {
        stage.Add("garden",
                  [&](Engine::Node& root)
                  {
                      root.AddChild("camera").Add<Engine::Camera>();
                      root.AddChild("pools").Add<Pooler>().PoolDefinitions = BedPools();
                      garden = &root.Add<TestController>();
                      garden->growth.ReadGrowth(season);
                      AddBed(root, *garden);
                      AddAir(root, *garden);
                  });
        garden->model = std::make_unique<GardenModel>(garden->growth);
        for (GardenStorage* slot : garden->storage) slot->Init(*garden);
        garden->board->Init(*garden);
        garden->model->LoadLevel(level, row);
        garden->model->StartLevel();
        stage.Run(1);
    }

    GardenStorage& Main() { return *garden->storage[0]; }
    GardenStorage& Side() { return *garden->storage[1]; }
    GardenBoard& Board() { return *garden->board; }
    GardenLevel& Level() { return *garden->model->level; }
    std::string StateAt(int x, int y) { return Board().GetTile(x, y)->state->id; }

    void Deal(GardenStorage& slot, std::vector<int> code) { slot.AddTileEncoded(code); }
    void Deal(GardenAdditionType one) { Deal(Main(), {1, 0, int(one)}); }

    // Where the finger has to be for the piece's upper left cell to cover that place.
    Engine::Vec2 FingerFor(const GardenPiece& piece, int x, int y)
    {
        const PieceGrid& cells = piece.Tiles();
        // Half the piece's size leads from its upper left corner to its middle, with 50 to a tile.
        // A piece of two by two at 0, 0 has its middle at 50, -50, and the finger goes 50 * (1 +
        // 0.18) = 59 below, since a held piece floats above it.
        Engine::Vec2 flat{(float(x) + float(cells.Columns) / 2) * 50, -(float(y) + float(cells.Rows) / 2) * 50};
        float lift = 50 * (float(cells.Rows) * 0.5f + 0.18f);
        return Board().Object->ToWorld(Board().FromPerspective(flat) - Engine::Vec2{0, lift});
    }

    void Drag(GardenStorage& slot, Engine::Vec2 to)
    {
        stage.Press(slot.Object->WorldPosition());
        stage.Move(to, 0.1);
        // The stage isn't run after the release, so a caller sees the board right after the drop
        // and has to run on for what takes longer.
        stage.Run(0.6);
        stage.Release();
    }
    // Needs a piece in the main slot, as its size decides where the finger goes.
    void Drop(int x, int y) { Drag(Main(), FingerFor(*Main().item, x, y)); }
    void Drop(GardenAdditionType one, int x, int y)
    {
        Deal(one);
        Drop(x, y);
    }

    Engine::Stage stage;
    TestController* garden = nullptr;
};

}
