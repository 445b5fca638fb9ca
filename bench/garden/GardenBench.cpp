/*
 * Measures what a garden costs while a piece is dragged and while levels are opened and changed,
 * and holds each figure against a limit. Both measures get their garden from one helper, which
 * builds the scene, starts the game from a save that names the level, and hides the popup. The
 * first then puts the board by hand into the state it needs and asks the pieces and the board
 * directly. The second changes levels again and again and counts the nodes below the garden before
 * and after, so that leftovers show.
 */
#include "Measure.h"

#include "engine/core/Stage.h"
#include "engine/draw/Camera.h"
#include "garden/GameGarden.h"
#include "garden/board/GardenBoard.h"
#include "garden/board/pieces/GardenPiece.h"
#include "garden/board/pieces/GardenStorage.h"
#include "garden/popups/GardenPopup.h"
#include "scenes/garden/Game.h"

#include <stdexcept>

// What a garden costs while it is played.
namespace ThornwakeIsland::Gardens
{

using namespace Engine;

static GameGarden& Open(Stage& stage, int level)
{
    // Filled by the callback below, which must have run by the time Add returns, since the garden
    // is used straight after it.
    GameGarden* garden = nullptr;
    stage.Add("screen",
              [&](Node& root)
              {
                  root.AddChild("camera").Add<Camera>();
                  garden = &AddGame(root, Season::Summer);
              });
    GardenSaveGame save;
    save.levelId = level;
    garden->Init(save);
    stage.Run(2);
    garden->popup->Hide();
    stage.Run(2);
    return *garden;
}

MEASURE(GardenMoves)
{
    Stage stage;
    GameGarden& garden = Open(stage, 30);
    GardenBoard& board = *garden.board;
    GardenStorage &main = *garden.storage[0], &side = *garden.storage[1];

    board.Decode("E,E,D,M,H1,H2,E,E,E,D,M,E,E,E,E,V,E,E,E,E,E,E,E,E");
    stage.Press(main.Object->WorldPosition());
    stage.Move({0, 20}, 0.2);
    stage.Run(1);
    GardenPiece& piece = *main.item;
    // Without a drag under way, the steps below would be timed on a piece that nobody holds.
    if (!piece.IsDragged()) throw std::runtime_error("the piece can't be taken");
    PointerEvent finger;
    finger.Id = 0;
    float way = 0;
    Bench::AtMost("a finger's step with a piece",
                  Bench::Milliseconds(
                      [&]
                      {
                          // The place differs from call to call: 0.7, 1.4 and so on to about 40.6,
                          // then back to 0.
                          way = way > 40 ? 0 : way + 0.7f;
                          finger.Position = Screen::PixelSize() / 2 + Vec2{way, way};
                          piece.OnDrag(finger);
                      }),
                  "ms", 0.002);
    stage.Release();
    // Nothing fits, so that every place is looked at, for both pieces.
    garden.model->running = false; // it isn't to end
    // One tile and 23 more make 24, as many as in the layout above.
    std::string snails = "V";
    for (int i = 1; i < 24; ++i) snails += ",V";
    board.Decode(snails);
    for (GardenStorage* slot : {&main, &side}) slot->AddTileEncoded(std::vector{4, 0, 3, 3, 3, 1});
    garden.model->running = true;
    auto isOver = [&] { Bench::Keep(board.IsEndGame()); };
    Bench::AtMost("whether a garden's level is over", Bench::Milliseconds(isOver) * 1000, "µs", 8);
    Bench::AtMost("memory asked for by that", Bench::Allocations(isOver), "times", 0);

    Bench::AtMost("a garden's share of a save", Bench::Milliseconds([&] { Bench::Keep(garden.GetSaveGame()->ToJson()); }), "ms", 0.04);
}

static int NodesBelow(const Node& node)
{
    int count = 1;
    for (const Node* child : node.LiveChildren()) count += NodesBelow(*child);
    return count;
}

MEASURE(GardenLevels)
{
    Stage stage;
    Node& screen = stage.Add("other screen", [](Node&) {});
    Bench::AtMost("opening a garden",
                  Bench::Milliseconds(
                      [&]
                      {
                          // Building, starting and taking down all count towards the price, and
                          // each round removes its own garden, so that rounds don't pile up on the
                          // screen.
                          GameGarden& garden = AddGame(screen, Season::Summer);
                          garden.Init({});
                          garden.Destroy();
                          garden.Object->Destroy();
                          stage.Step();
                      }),
                  "ms", 3);
    GameGarden& garden = Open(stage, 1);
    auto next = [&]
    {
        garden.model->NextLevel();
        stage.Run(0.1);
    };
    for (int i = 0; i < 30; ++i) next();
    // Counted when thirty levels have already made what they need. The limit of 0 below then means
    // that later levels may not leave a single extra node.
    const int before = NodesBelow(*garden.Object);
    Bench::AtMost("another level of a garden", Bench::Milliseconds([&] { garden.model->NextLevel(); }), "ms", 6);
    for (int i = 0; i < 30; ++i) next();
    Bench::AtMost("new objects after thirty levels", NodesBelow(*garden.Object) - before, "nodes", 0);

    std::string table, hostile = "1";
    for (int i = 1; i <= 500; ++i)
        table += std::to_string(i) + ",C,E,F,3V;3M;3D,50,100,3,3,3,3,3,3,40,40,10,10,30,30,8,6,6,6,6,6,6" + std::string(40, ' ') + "\n";
    // One line of 100,001 characters with 50,000 quotes. Reading that goes back over the text at
    // each quote would far exceed the limit.
    for (int i = 0; i < 50'000; ++i) hostile += ",\"";
    Bench::AtMost("500 levels from outside", Bench::Milliseconds([&] { garden.model->SetData(LevelTable::Tidy(Season::Summer, table)); }),
                  "ms", 2.5);
    Bench::AtMost("100 KB of commas and quotes",
                  Bench::Milliseconds([&] { garden.model->SetData(LevelTable::Tidy(Season::Summer, hostile)); }), "ms", 2);
}

}
