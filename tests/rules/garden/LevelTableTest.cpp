/*
 * Follows a level from a line of text to a saved game. A table is first cut into rows by number,
 * then the model reads a row into the level being played, walks from level to level and turns its
 * progress into a save and back. Summer and winter rows differ in their cells and in how their
 * levels follow each other, so most steps are tried for both. The model works on the garden it was
 * built with, and loading a table can change what harvests in that garden pay.
 */
#include "rules/garden/GardenModel.h"

#include <gmock/gmock.h>

namespace ThornwakeIsland::Gardens
{

using testing::ElementsAre;

// The results fit one rule: a comma parts cells when an even number of quotes follows it. In
// 1,2",3,4 one quote follows the first comma, so 1 and 2" stay together, while none follows the
// later commas. Quotes remain in their cell, and an empty line is one empty cell.
TEST(LevelTable, CellsArePartedOutsideQuotes)
{
    EXPECT_THAT(LevelTable::Cells("1,\"2,3\",,4"), ElementsAre("1", "\"2,3\"", "", "4"));
    EXPECT_THAT(LevelTable::Cells("1,2\",3,4"), ElementsAre("1,2\"", "3", "4")) << "an odd quote parts nothing before it";
    EXPECT_THAT(LevelTable::Cells(""), ElementsAre(""));
}

TEST(LevelTable, TakesLinesThatBeginWithANumber)
{
    LevelTable table(Season::Summer, "Id,Rarity\r\n\r\n007,C\n\r7,R\r3,\n99999999999,C\n-1,C\n0,points\n8");
    ASSERT_EQ(table.Rows.size(), 1);
    EXPECT_EQ(table.Rows.at(7).Text, "7,C");
    EXPECT_EQ(table.Points, "0,points");

    // The last cell is the group and is cut off the row, so 1,C has too few cells, and 4,, has
    // nothing left between its number and its group.
    LevelTable winter(Season::Winter, "1,C\n2,C,\n3,C,lake\n4,,");
    ASSERT_EQ(winter.Rows.size(), 2) << "a winter's line has a group, which may be empty";
    EXPECT_EQ(winter.Rows.at(2).Group, "");
    EXPECT_EQ(winter.Rows.at(3).Group, "lake");
}

class LevelsOfAGarden : public testing::Test
{
protected:
    // Short rows that can be played, of these levels and groups.
    static std::string Winter(std::initializer_list<std::pair<int, const char*>> levels)
    {
        std::string table;
        for (auto [id, group] : levels) table += std::to_string(id) + ",C,E,F,,,,1,,,,,,100,,,,40,,40,,,,1," + group + "\n";
        return table;
    }

    // The garden has to be filled before the model is built on it. A further call replaces both,
    // so what an earlier call returned no longer shows the earlier table.
    GardenModel& Open(Season season, const std::string& table)
    {
        garden.emplace();
        garden->ReadGrowth(season);
        model.emplace(*garden);
        EXPECT_TRUE(model->SetData(table));
        return *model;
    }

    std::optional<Growth> garden;
    std::optional<GardenModel> model;
};

// Begins at the comma so that a test can put any number before it. It gives 5 moves and asks for 2
// of produce 2, which is HIBISKUS.
constexpr const char* LevelRow = ",C,E,N,,5,,2,,,,,,100,,,,40,30,,30,,,,,\n";

TEST_F(LevelsOfAGarden, ReadTheirRows)
{
    GardenModel& summer = Open(Season::Summer, "0,,,,,,,25%,,x\n5,r,x,S,3V;2M;;x;0D;4Q,45,120,4,,,,,,1,,3,,40,30,8,22,,,,,\n");
    ASSERT_TRUE(summer.LoadLevel(5));
    const GardenLevel& level = *summer.level;
    EXPECT_EQ(level.reward.unlockId, "R_X");
    EXPECT_EQ(level.reward.type, GardenRewardType::UNLOCK);
    EXPECT_EQ(level.reward.rarity, GardenRewardRarity::RARE);
    EXPECT_EQ(level.moves, 45);
    ASSERT_EQ(level.initialStates.size(), 2) << "entries without a number, of none and of unknown states are left out";
    EXPECT_EQ(level.initialStates[1].state, "M");
    EXPECT_EQ(level.goals.size(), 2);
    EXPECT_EQ(level.goals[0].produce, GardenProduceType::POINT);
    EXPECT_EQ(level.GoalsMissing(), "10:120,2:4");
    EXPECT_FALSE(level.HasTile(0, 0));
    EXPECT_TRUE(level.HasTile(0, 1));
    EXPECT_FALSE(level.HasTile(4, 1));
    EXPECT_EQ(garden->GetState("H3")->GetAutoTransition()->reward[0].points, 25);
    EXPECT_EQ(garden->GetState("U4")->GetAutoTransition()->reward[0].points, 17) << "what can't be read is worth what it always was";
    // A draw is random, so a single one could miss a TILE_2 that this row should not give; a
    // hundred make that unlikely.
    for (int i = 0; i < 100; ++i) EXPECT_NE(level.GetRandomPiece(), GardenPieceType::TILE_2);

    // A winter entry may carry a place, as in 2:3L, where y is 3, or a value at its end, as in
    // 2C3, where it is 3. The last C has no number and is left out, which leaves three. Moves
    // written as 12.0 still count as 12.
    GardenModel& winter = Open(Season::Winter, "2,C,,i,2:3L;4H;2C3;C,12.0,,1,,,,,,100,,,,40,,40,,,,1,lake\n");
    ASSERT_TRUE(winter.LoadLevel(2));
    ASSERT_EQ(winter.level->initialStates.size(), 3);
    EXPECT_EQ(winter.level->initialStates[0].y, 3);
    EXPECT_EQ(winter.level->initialStates[2].value, 3);
    EXPECT_EQ(winter.level->reward.type, GardenRewardType::UNLOCK);
    EXPECT_EQ(winter.level->fieldType, 'I');
    EXPECT_EQ(winter.level->moves, 12);
    EXPECT_FALSE(winter.level->HasTile(0, 1));
}

TEST_F(LevelsOfAGarden, FollowEachOther)
{
    GardenModel& summer = Open(Season::Summer, std::string("1") + LevelRow + "2,no,goals\n20" + LevelRow + "2147483647" + LevelRow);
    EXPECT_EQ(summer.NextLevel(), 1);
    EXPECT_EQ(summer.NextLevel(), 20) << "what can't be played is passed over, and so is a gap";
    // This is the largest int, so adding one to find the next level would overflow; the walk has
    // to come round to level 1, and backwards from 1 to here.
    EXPECT_EQ(summer.NextLevel(), 2147483647);
    EXPECT_EQ(summer.NextLevel(), 1);
    EXPECT_EQ(summer.PreviousLevel(), 2147483647);
    // A level that can't be loaded leaves the one before in place but stops the game, so a caller
    // must heed the result.
    EXPECT_FALSE(summer.LoadLevel(2));
    EXPECT_EQ(summer.level->level, 2147483647);
    EXPECT_FALSE(summer.running);

    // Levels 3, 4 and 7 are snow, so 4 leads past 5 and 6 to 7, the third of three. Level 8 is
    // old_snow and must not be taken for snow. Unlike summer, winter does not begin again: after
    // the last of a group the answer is -1 and the level stays.
    GardenModel& winter =
        Open(Season::Winter, Winter({{3, "snow"}, {4, "snow"}, {5, "old_snow"}, {6, "old_snow"}, {7, "snow"}, {8, "old_snow"}}));
    EXPECT_EQ(winter.GetFirstLevel("snow"), 3);
    winter.LoadLevel(4);
    EXPECT_FALSE(winter.level->isLastInGroup);
    EXPECT_EQ(winter.NextLevel(), 7);
    EXPECT_TRUE(winter.level->isLastInGroup) << "another group's name may end alike";
    EXPECT_EQ(winter.LevelInGroup(), 3);
    EXPECT_EQ(winter.TotalLevelsInGroup(), 3);
    EXPECT_EQ(winter.NextLevel(), -1);
    EXPECT_EQ(winter.level->level, 7);

    GardenModel& loose = Open(Season::Winter, Winter({{1, ""}, {3, "snow"}, {4, "snow"}}));
    loose.LoadLevel(1);
    EXPECT_FALSE(loose.level->isLastInGroup);
    EXPECT_EQ(loose.NextLevel(), 3) << "a level of no group leads to any";
}

TEST_F(LevelsOfAGarden, AreThereWhateverWasSaved)
{
    GardenModel& model = Open(Season::Summer, std::string("1") + LevelRow + "4" + LevelRow);
    struct Case
    {
        GardenSaveGame Save;
        int Level;
        bool IsKept; // with its tiles and pieces
    };
    GardenSaveGame own, damaged, gone, last;
    // Level 3 is not in the table, yet it is restored because the save brings its own row. The
    // goals are pairs of produce and amount: 2,1 is used, 77 is no known produce, and the last 2
    // has no amount.
    own.levelId = 3, own.data = std::string("3") + LevelRow, own.moves = -3000000, own.goals = {2, 1, 77, 5, 2};
    damaged.levelId = 4, damaged.data = "4,nothing";
    gone.levelId = 2;
    last.levelId = 9;
    // Where the saved row is no use, the number decides: 4 is played from the table, the lost 2
    // moves on to 4, and 9, with nothing after it, begins again at 1. False tells the caller that
    // a level is there but its progress is not.
    for (const Case& c : {Case{own, 3, true}, {damaged, 4, false}, {gone, 4, false}, {last, 1, false}})
    {
        EXPECT_EQ(model.Load(c.Save), c.IsKept);
        ASSERT_TRUE(model.level);
        EXPECT_EQ(model.level->level, c.Level);
    }
    model.Load(own);
    EXPECT_EQ(model.level->goals[0].amount, 1);
}

// Whenever the game ends, each harvest counts once and each card is given once.
TEST_F(LevelsOfAGarden, AreSavedWithoutLosingOrPayingTwice)
{
    GardenModel& summer = Open(Season::Summer, std::string("1") + LevelRow + "4" + LevelRow);
    summer.LoadLevel(1);
    summer.specialBombCount = 3;
    // The amount counts up from 0 as things are harvested. The save already holds the one on its
    // way, but the model's own count stays 0, so the harvest is not counted twice when it arrives.
    EXPECT_THAT(summer.Save({{GardenProduceType::HIBISKUS, 10, 1}})->goals, ElementsAre(2, 1)) << "a harvest on its way is a harvest";
    EXPECT_EQ(summer.level->goals[0].amount, 0);
    // Once the card is paid, the save names the next level with no row, so loading it can't pay
    // for level 1 again. Saving must leave the model on level 1, or a second save would start from
    // a different level.
    summer.rewardPaid = true;
    for (int i = 0; i < 2; ++i)
    {
        EXPECT_EQ(summer.Save()->levelId, 4) << "however often it is saved";
        EXPECT_EQ(summer.Save()->data, "");
        EXPECT_EQ(summer.Save()->specialBomb, 3);
    }

    GardenModel& winter = Open(Season::Winter, Winter({{1, "snow"}, {2, "snow"}, {3, "ice"}}));
    winter.LoadLevel(2);
    winter.rewardPaid = true;
    std::optional<GardenSaveGame> last = GardenSaveGame::FromJson(winter.Save()->ToJson(), Season::Winter);
    ASSERT_TRUE(last);
    // Moves the model away first, so that the level 2 seen after loading can only come from the
    // save.
    winter.LoadLevel(1);
    EXPECT_TRUE(winter.Load(*last));
    EXPECT_EQ(winter.level->level, 2) << "the story still has to hear that its last bed is done";
    EXPECT_TRUE(winter.rewardPaid);
}

TEST(GardenSaveGame, IsReadFromWhateverThereIs)
{
    EXPECT_FALSE(GardenSaveGame::FromJson(""));
    EXPECT_FALSE(GardenSaveGame::FromJson("<html>"));
    // A field nobody knows is skipped with all that is nested in it, and one of the wrong kind
    // stays empty; neither keeps the fields after it from being read.
    std::optional<GardenSaveGame> newer =
        GardenSaveGame::FromJson(R"({"levelId":7,"weather":{"kind":[1]},"goals":"none","specialBomb":2})");
    ASSERT_TRUE(newer);
    EXPECT_EQ(newer->levelId, 7);
    EXPECT_EQ(newer->specialBomb, 2);
    EXPECT_TRUE(newer->goals.empty());
}

}
