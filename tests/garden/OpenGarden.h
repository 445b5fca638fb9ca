/*
 * Builds a playable garden for tests and plays it with one finger. The constructor sets up camera
 * and game, hooks itself to the garden's events, starts from the save and runs 1.5 seconds, so a
 * test begins with the garden standing. Events end up in the counters and in lastPurchase. Drop
 * goes through Drag, which presses on the main slot.
 */
#pragma once

#include "engine/core/Stage.h"
#include "engine/draw/Camera.h"
#include "garden/GameGarden.h"
#include "garden/board/GardenBoard.h"
#include "garden/board/pieces/GardenPiece.h"
#include "garden/board/pieces/GardenStorage.h"
#include "garden/board/tiles/GardenTile.h"
#include "garden/popups/GardenPopup.h"
#include "scenes/garden/Game.h"

#include <gtest/gtest.h>

namespace ThornwakeIsland::Gardens
{

// A whole garden on a stage, with a host that notes what it is asked for: gems are there, and a card is a piece of paper.
class OpenGarden
{
public:
    explicit OpenGarden(Season season, std::optional<GardenSaveGame> save = {}, const std::string& group = {})
    {
        stage.Add("screen",
                  [&](Engine::Node& root)
                  {
                      screen = &root;
                      root.AddChild("camera").Add<Engine::Camera>();
                      garden = &AddGame(root, season);
                  });
        garden->OnReward.Add(garden,
                             [this](GardenRewardType, GardenRewardRarity, const GameGarden::RewardCallback& show)
                             {
                                 ++cards;
                                 show(&screen->AddChild("card"));
                             });
        // The amount is added to spent even if hasGems is false; the callback then isn't called at
        // all, not even with false.
        garden->OnSpendGems.Add(garden,
                                [this](const GardenPurchase& purchase)
                                {
                                    spent += purchase.amount;
                                    lastPurchase = purchase;
                                    if (hasGems) purchase.callback(true);
                                });
        garden->OnLevelCompleted.Add(garden, [this](bool isLast) { ++completed, wasLast = isLast; });
        // Init comes after the handlers, so what it raises is already noted. They hold this, so
        // the object must stay where it is.
        garden->Init(std::move(save), group);
        stage.Run(1.5);
    }

    GardenLevel& Level() { return *garden->model->level; }
    GardenStorage& Main() { return *garden->storageMain; }
    std::string StateAt(int x, int y) { return garden->board->GetTile(x, y)->state->id; }

    // The note that is open goes, and with it comes what follows it.
    void CloseNote()
    {
        EXPECT_TRUE(garden->popup->HasContent());
        garden->popup->Hide();
        stage.Run(1);
    }

    void Drag(Engine::Vec2 to)
    {
        stage.Press(Main().Object->WorldPosition());
        stage.Move(to, 0.2);
        stage.Run(0.6);
        stage.Release();
    }

    void Drop(GardenAdditionType one, int x, int y)
    {
        Main().AddTileEncoded(std::vector{1, 0, int(one)});
        const GardenBoard& board = *garden->board;
        // The middle of the place on the flat board, with y downwards, is turned into the slanted
        // view. The finger then goes 0.68 of a tile lower, as a held piece hangs above it. With
        // tiles of 50, place 2, 3 gives 125, -175 and a finger 34 below.
        Engine::Vec2 place = board.FromPerspective({(float(x) + 0.5f) * board.tileSizeX, -(float(y) + 0.5f) * board.tileSizeY});
        Drag(board.Object->ToWorld(place - Engine::Vec2{0, 0.68f * board.tileSizeY}));
    }

    Engine::Stage stage;
    Engine::Node* screen = nullptr;
    GameGarden* garden = nullptr;
    GardenPurchase lastPurchase;
    int cards = 0, spent = 0, completed = 0;
    bool hasGems = true, wasLast = false;
};

}
