/*
 * Plays levels through LooseBed, dragging pieces or changing tiles directly, and compares states,
 * moves and goals afterwards. Boards are written as text, row by row with four places to a row,
 * where an empty field leaves its place as it is and a number after a state tells its repeats. A
 * dropped piece changes its tile at once, while harvests and weather take time, so the stage is
 * run before those are looked at. The last test plays at random and checks that no piece is
 * missing or left behind.
 */
#include "garden/board/LooseBed.h"

#include "engine/core/Random.h"

#include <gtest/gtest.h>

using namespace Engine;
using namespace ThornwakeIsland::Gardens;
using enum GardenAdditionType;

// Hibiscus on four by four places, and nothing that gets in its way.
static constexpr const char* Quiet = "40,C,E,S,,30,,9,,,,,,100,,,,1,1,1,1,,,,,";

TEST(GardenBoard, APieceFallsWhereTheFingerHoldsIt)
{
    LooseBed bed(Season::Summer, 40, Quiet);
    bed.Drop(HIBISKUS, 2, 3);
    EXPECT_EQ(bed.StateAt(2, 3), "H1");
    EXPECT_EQ(bed.Level().moves, 29);
    ASSERT_TRUE(bed.Main().item);

    bed.Drag(bed.Main(), bed.Side().Object->WorldPosition()); // put aside: no move
    EXPECT_TRUE(bed.Side().item);
    EXPECT_TRUE(bed.Main().item);
    EXPECT_EQ(bed.Level().moves, 29);

    bed.Deal(HIBISKUS);
    // ByMouse is shared by the whole program and has to be set back, or later drags would count as
    // a mouse's while their targets are reckoned for a finger.
    Input::ByMouse = true;
    bed.Drag(bed.Main(), bed.Board().GetTile(1, 2)->Object->WorldPosition());
    Input::ByMouse = false;
    EXPECT_EQ(bed.StateAt(1, 2), "H1") << "a mouse hides nothing: it points at the place itself";

    GardenPiece* kept = bed.Main().item;
    bed.Drag(bed.Main(), {0, 230}); // nowhere
    bed.stage.Run(1);
    EXPECT_EQ(bed.Main().item, kept);
    EXPECT_EQ(kept->Object->Parent(), bed.Main().Object);
}

TEST(GardenBoard, APieceGoesHomeWhenItsFingerIsLost)
{
    LooseBed bed(Season::Summer, 40, Quiet);
    bed.Deal(HIBISKUS);
    GardenPiece* piece = bed.Main().item;
    bed.stage.Press(bed.Main().Object->WorldPosition());
    bed.stage.Move(bed.FingerFor(*piece, 1, 1), 0.2);
    ASSERT_TRUE(piece->IsDragged());
    // Lost comes instead of a release: nothing may be planted though the piece is held above a
    // place, and the border has to go too.
    bed.stage.pointers.Post(Pointers::Kind::Lost, {});
    bed.stage.Run(1);
    EXPECT_FALSE(piece->IsDragged());
    EXPECT_EQ(piece->Object->Parent(), bed.Main().Object);
    EXPECT_EQ(bed.StateAt(1, 1), "E");
    EXPECT_FALSE(bed.stage.Sees("border"));
}

TEST(GardenBoard, AHarvestIsPaidOnceHoweverQuicklyThePlayerGoesOn)
{
    LooseBed bed(Season::Summer, 40, Quiet);
    // Hibiscus makes H1 and water H2. The sun below ripens it to H3, which turns into E by itself
    // when it is harvested.
    for (auto addition : {HIBISKUS, WATER}) bed.Drop(addition, 1, 2);
    bed.Deal(HIBISKUS);
    bed.Board().GetTile(1, 2)->TransitionToState(*bed.Board().GetTile(1, 2)->GetTransition(SUN));
    EXPECT_TRUE(bed.stage.RunUntil([&] { return bed.StateAt(1, 2) == "E"; }, 2));
    EXPECT_EQ(bed.Level().GetGoal(GardenProduceType::HIBISKUS)->amount, 0);
    EXPECT_EQ(bed.Board().Owed().size(), 1u) << "a game saved now must count it";
    // Planting anew settles at once what is owed. The goal goes from 0 to 1 here, and the harvest
    // still under way must not add a second one when it arrives.
    bed.Board().GetTile(1, 2)->TransitionToState(*bed.Board().GetTile(1, 2)->GetTransition(HIBISKUS));
    EXPECT_EQ(bed.Level().GetGoal(GardenProduceType::HIBISKUS)->amount, 1);
    bed.stage.Run(2);
    EXPECT_EQ(bed.Level().GetGoal(GardenProduceType::HIBISKUS)->amount, 1);
    EXPECT_EQ(bed.StateAt(1, 2), "H1");
}

TEST(GardenBoard, APieceThatFallsOnARipePlantHarvestsIt)
{
    LooseBed bed(Season::Summer, 40, Quiet);
    bed.Board().Decode(",,,,E,H2");
    GardenTile& tile = *bed.Board().GetTile(1, 1);
    tile.TransitionToState(*tile.GetTransition(SUN));
    ASSERT_EQ(bed.StateAt(1, 1), "H3");
    tile.TransitionToState(*tile.GetTransition(WATER));
    bed.stage.Run(3);
    EXPECT_EQ(bed.StateAt(1, 1), "E");
    EXPECT_EQ(bed.Level().GetGoal(GardenProduceType::HIBISKUS)->amount, 1);
}

TEST(GardenBoard, SeveralHarvestsAtOnceLeaveWeatherBehind)
{
    LooseBed bed(Season::Summer, 40, Quiet);
    // Row 1 is H2, H2, E, E and row 2 is D, H1, H2. The piece is two cells wide and ripens both H2
    // of row 1 together, which brings the weather to 0, 1.
    bed.Board().Decode(",,,,H2,H2,E,E,D,H1,H2");
    bed.Deal(bed.Main(), {2, 0, 2, 2});
    bed.Drop(0, 1);
    bed.stage.Run(4);
    ASSERT_TRUE(GardenStateIds::IsSpecial(bed.StateAt(0, 1))) << bed.StateAt(0, 1);
    EXPECT_EQ(bed.StateAt(1, 1), "E");

    // Whoever is quick loses no seed to it.
    bed.Board().Decode(",,,,H2,H2,E,E,D,H1,H2");
    bed.Deal(bed.Main(), {2, 0, 2, 2});
    bed.Drop(0, 1);
    EXPECT_TRUE(bed.stage.RunUntil([&] { return bed.StateAt(0, 1) == "E"; }, 2));
    // The place already reads E but is kept for the weather to come, so it takes no seed, while
    // its neighbour does.
    EXPECT_EQ(bed.Board().GetTile(0, 1)->GetTransition(HIBISKUS), nullptr);
    EXPECT_NE(bed.Board().GetTile(1, 1)->GetTransition(HIBISKUS), nullptr);
    bed.stage.Run(4);
    ASSERT_TRUE(GardenStateIds::IsSpecial(bed.StateAt(0, 1))) << bed.StateAt(0, 1);

    // A tap lets it fall on everything that grows.
    bed.Board().GetTile(0, 1)->ResetBoard(*bed.garden->growth.GetState(GardenStateIds::SPECIAL_RAINBOW));
    bed.stage.Tap(*bed.Board().GetTile(0, 1)->Object);
    bed.stage.Run(1);
    EXPECT_EQ(bed.Board().IsEndGame(), EndGameType::NO_END);
    EXPECT_TRUE(bed.Board().SpecialActivated());
    bed.stage.Run(4);
    EXPECT_EQ(bed.Board().Encode(), ",,,,E,E,E,E,D:1,H2,E,E,E,E,E,E,E,E,E,E,,,,");
    // Two from each of the two double harvests, and one from the H2 the rainbow fell on. The H1
    // only grew to H2, and the desert counted one repeat.
    EXPECT_EQ(bed.Level().GetGoal(GardenProduceType::HIBISKUS)->amount, 5);
}

TEST(GardenBoard, SavedTilesComeBack)
{
    LooseBed bed(Season::Summer, 40, Quiet);
    const std::string state = ",,,,E,D:1,M:2,V,H1,H2,E,E,E,E,E,SR,SS,SRB,E,E,,,,";
    bed.Board().Decode(state);
    EXPECT_EQ(bed.Board().Encode(), state);
    // The first four fields have no tile to fill. What can't be read leaves the place as it was:
    // nonsense:4 keeps M:2, and the empty field, the lone colon and -1:-1 keep V, H1 and H2. After
    // a good state only the number suffers: V:x becomes V, D:3:9 loses its 9, and a number too
    // large gives plain D.
    bed.Board().Decode("E,E,E,E,V:x,D:3:9,nonsense:4,,:,-1:-1,D:99999999999"); // of a damaged game
    EXPECT_EQ(bed.Board().Encode(), ",,,,V,D:3,M:2,V,H1,H2,D,E,E,E,E,SR,SS,SRB,E,E,,,,");
}

TEST(GardenBoard, SavedKettlesComeBack)
{
    LooseBed bed(Season::Winter, 8);
    const std::string kettles = bed.Board().Encode();
    EXPECT_NE(kettles.find("C:0:"), std::string::npos) << kettles;
    bed.Board().Decode(kettles);
    EXPECT_EQ(bed.Board().Encode(), kettles);
}

TEST(GardenBoard, KnowsWhenNothingMoreCanBeDone)
{
    struct Case
    {
        const char* What;
        const char* Bed;
        int Moves;
        std::vector<int> Next, Aside;
        EndGameType Summer, Winter;
    };
    using enum EndGameType;
    // First the number of cells, then 0, then an addition for each cell. With one E left the
    // square finds no room, but a single piece set aside does.
    const std::vector<int> single{1, 0, 1}, square{4, 0, 1, 1, 1, 1};
    const Case cases[] = {
        {"there is room", "E,V,V,V,V,V,V,V,V,V,V,V,V,V,V,V", 5, single, {}, NO_END, NO_END},
        {"no moves", "E,V,V,V,V,V,V,V,V,V,V,V,V,V,V,V", 0, single, {}, NO_MOVES, NO_MOVES},
        {"a slot is free", "V,V,V,V,V,V,V,V,V,V,V,V,V,V,V,V", 5, single, {}, NO_END_STORAGE_EMPTY, NO_SPACE},
        {"another piece fits", "E,V,V,V,V,V,V,V,V,V,V,V,V,V,V,V", 5, square, single, NO_END_HAS_STORAGE, NO_END},
        {"weather can help", "SR,V,V,V,V,V,V,V,V,V,V,V,V,V,V,V", 5, single, single, NO_END_HAS_SPECIAL, NO_END},
        {"nothing fits", "V,V,V,V,V,V,V,V,V,V,V,V,V,V,V,V", 5, single, single, NO_SPACE, NO_SPACE},
    };
    for (const Case& each : cases)
        for (Season season : {Season::Summer, Season::Winter})
        {
            const bool isWinter = season == Season::Winter;
            LooseBed bed(season, 40, isWinter ? "40,C,E,F,,30,,9,,,,,,100,,,,1,1,1,,,,1," : Quiet);
            // Summer's bed starts in the second row. Winter's starts in the first and needs four
            // more full places to be covered.
            std::string tiles = (isWinter ? "" : ",,,,") + std::string(each.Bed);
            if (isWinter)
            {
                tiles += ",V,V,V,V";
                for (char& c : tiles) c = c == 'E' ? 'L' : c;
                // T1 takes the part of V in winter, as L does that of E. Stepping on by 2 passes
                // over the two letters just written.
                for (size_t at = 0; (at = tiles.find('V', at)) != std::string::npos; at += 2) tiles.replace(at, 1, "T1");
            }
            bed.Board().Decode(tiles);
            bed.Deal(bed.Main(), each.Next);
            bed.Deal(bed.Side(), each.Aside);
            bed.Level().moves = each.Moves;
            bed.garden->model->running = true; // whatever it was before
            EXPECT_EQ(int(bed.Board().IsEndGame()), int(isWinter ? each.Winter : each.Summer)) << each.What << (isWinter ? ", winter" : "");
        }
}

// What doesn't belong on desert brings the snails; while the piece is held they run about already.
TEST(GardenBoard, WarnsOfSnails)
{
    LooseBed bed(Season::Summer, 40, Quiet);
    bed.Board().Decode(",,,,D");
    bed.Deal(HIBISKUS);
    bed.stage.Press(bed.Main().Object->WorldPosition());
    bed.stage.Move(bed.FingerFor(*bed.Main().item, 0, 1), 0.2);
    bed.stage.Run(1);
    EXPECT_TRUE(bed.stage.Sees("GardenBug"));
    bed.stage.Release();
    // Nothing runs between the release and this look: the snails of the warning go at once, and
    // the desert is V in the same moment.
    EXPECT_FALSE(bed.stage.Sees("GardenBug"));
    EXPECT_EQ(bed.StateAt(0, 1), "V");
}

TEST(GardenBoard, CanLetWeatherFallWithoutMoves)
{
    for (Season season : {Season::Summer, Season::Winter})
    {
        const bool isWinter = season == Season::Winter;
        LooseBed bed(season, 40, isWinter ? "40,C,E,F,,30,,9,,,,,,100,,,,1,1,1,,,,1," : Quiet);
        bed.Board().Decode(",,,,SS");
        bed.Level().moves = 0;
        EXPECT_EQ(bed.Board().IsEndGame(), EndGameType::NO_MOVES);
        bed.stage.Tap(*bed.Board().GetTile(0, 1)->Object);
        // Without moves a tap on weather does nothing, as long as specialsUseMoves is set.
        EXPECT_EQ(bed.StateAt(0, 1), "SS");

        bed.Board().specialsUseMoves = false;
        EXPECT_EQ(bed.Board().IsEndGame(), isWinter ? EndGameType::NO_END : EndGameType::NO_END_HAS_SPECIAL);
        bed.stage.Tap(*bed.Board().GetTile(0, 1)->Object);
        EXPECT_EQ(bed.StateAt(0, 1), bed.garden->growth.Ground());
    }
}

TEST(GardenBoard, KettlesAreSetBackByWhatTheyDontLike)
{
    // The kettle at 0, 0 wants 4. Three suns, one taken back by the water, and two more suns make
    // 3 - 1 + 2 = 4, which wins the level.
    LooseBed bed(Season::Winter, 40, "40,C,E,F,0:0C4,30,,,,1,,,,100,,,,1,1,,,,,1,");
    GardenTile& kettle = *bed.Board().GetTile(0, 0);
    for (int i = 0; i < 3; ++i) bed.Drop(SUN, 0, 0), bed.stage.Run(1);
    EXPECT_EQ(kettle.stateRepeats, 3);
    bed.Drop(WATER, 0, 0);
    EXPECT_EQ(kettle.stateRepeats, 2);
    for (int i = 0; i < 2; ++i) bed.stage.Run(1), bed.Drop(SUN, 0, 0);
    bed.stage.Run(3);
    EXPECT_EQ(bed.StateAt(0, 0), "L");
    EXPECT_EQ(bed.garden->end, EndGameType::WIN);
}

// ---- Whatever players do ----

// Random pieces go to random places, or aside, with help now and then, and a second finger that is in the way.
static void Storm(Season season, int level, int moves)
{
    LooseBed bed(season, level);
    // The seed is fixed, so the choices drawn from it follow the same sequence each time. Range
    // leaves out its upper end for whole numbers: any(4) is 0 to 3, a column of the board.
    Random chance(5);
    auto any = [&](int below) { return chance.Range(0, below); };
    auto anywhere = [&] { return Vec2{chance.Range(-135.0f, 135.0f), chance.Range(-235.0f, 235.0f)}; };
    auto second = [&](Pointers::Kind kind)
    {
        Vec2 at = (anywhere() + Screen::DesignSize() / 2) * (Screen::PixelSize().X / Screen::DesignSize().X);
        bed.stage.pointers.Post(kind, at, 7);
    };
    for (int i = 0; i < moves; ++i)
    {
        // Filled up each round, so the level doesn't end for want of moves.
        bed.Level().moves = 20;
        GardenStorage& from = any(4) || !bed.Side().item ? bed.Main() : bed.Side();
        ASSERT_TRUE(bed.Main().item) << "after " << i;
        ASSERT_EQ(bed.Main().item->storage, &bed.Main());
        ASSERT_FALSE(bed.Main().item->isPooled);
        // Seven times in eight the piece aims at a place of the board. The rest is shared evenly
        // by the side slot and anywhere at all.
        Vec2 to = any(8) ? bed.FingerFor(*from.item, any(4), any(6)) : any(2) ? bed.Side().Object->WorldPosition() : anywhere();
        bed.stage.Press(any(5) ? from.Object->WorldPosition() : anywhere());
        if (any(3) == 0) second(Pointers::Kind::Press);
        bed.stage.Move(to, chance.Range(0.0f, 0.2f));
        if (any(3) == 0) second(Pointers::Kind::Move);
        if (any(12) == 0) bed.Main().DiscardTile();
        if (any(20) == 0) season == Season::Summer ? bed.Board().RemoveVermin() : bed.Board().SpecialSun();
        if (any(25) == 0) bed.stage.pointers.Post(Pointers::Kind::Lost, {});
        bed.stage.Run(chance.Range(0.0f, 0.8f));
        bed.stage.Release();
        // Only half the time, so the second finger may stay down into the next round, or be
        // released without a press.
        if (any(2)) second(Pointers::Kind::Release);
        if (any(10) == 0) bed.stage.Tap(*bed.Board().GetTile(1, 2)->Object);
        if (bed.garden->model->running) continue;
        bed.stage.Run(chance.Range(0.0f, 2.0f));
        bed.garden->end == EndGameType::WIN ? (void)bed.garden->model->NextLevel(1, true) : bed.garden->model->RestartLevel();
        bed.garden->model->StartLevel();
    }
    // Once slots and board are cleared and 10 seconds have passed, whatever is poolable below the
    // garden must be back in its pool. A piece that isn't was lost on the way.
    for (GardenStorage* slot : bed.garden->storage) slot->Destroy();
    bed.Board().Destroy();
    bed.stage.Run(10);
    for (Poolable* item : bed.stage.Find("garden")->AllBelow<Poolable>()) EXPECT_TRUE(item->isPooled) << item->poolKey;
}

TEST(GardenBoard, AlwaysHasAPieceToPlayAndLosesNone)
{
    Storm(Season::Summer, 4, 300);
    Storm(Season::Winter, 6, 300);
}
