/*
 * Turns one row of the level table into a level and then keeps its score. The constructor hands
 * the row to a reader, which cuts it into cells and fills in the reward, bed, first states, goals
 * and weights. Reset then sets moves and goal amounts to their start. During play, moves and
 * harvests change these counts and raise OnScoreUpdate, while pieces and additions are drawn by
 * the row's weights. Lacks tells whether the row gave enough to play with.
 */
#include "rules/garden/GardenLevel.h"

#include "content/reading/TakeUntil.h"
#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "rules/garden/LevelTable.h"

#include <algorithm>
#include <fmt/format.h>
#include <span>

namespace ThornwakeIsland::Gardens
{

namespace
{

constexpr int Most = 1'000'000; // of anything, so that no sum is too large

// What the columns of a row stand for, from their first cell on.
constexpr size_t GoalCells = 6, PieceCells = 13, AdditionCells = 17;

// Entry i belongs to cell 6 + i: a 5 in cell 8 asks for five FERN in summer, but five IGLOO in
// winter. One loop bound serves both lists, so they need the same length.
constexpr GardenProduceType SummerGoals[] = {GardenProduceType::POINT,     GardenProduceType::HIBISKUS, GardenProduceType::FERN,
                                             GardenProduceType::SUNFLOWER, GardenProduceType::LOTUS,    GardenProduceType::CACTUS,
                                             GardenProduceType::ROSE};
constexpr GardenProduceType WinterGoals[] = {GardenProduceType::POINT,   GardenProduceType::FISH,    GardenProduceType::IGLOO,
                                             GardenProduceType::CAVEMAN, GardenProduceType::SNOWMAN, GardenProduceType::PINE,
                                             GardenProduceType::PENGUIN};

// Nine weights fill cells 17 to 25 in summer, six fill 17 to 22 in winter. That is why the
// revision is in cell 26 or 23.
constexpr GardenAdditionType SummerAdditions[] = {GardenAdditionType::WATER,    GardenAdditionType::SUN,    GardenAdditionType::SHOVEL,
                                                  GardenAdditionType::HIBISKUS, GardenAdditionType::FERN,   GardenAdditionType::SUNFLOWER,
                                                  GardenAdditionType::LOTUS,    GardenAdditionType::CACTUS, GardenAdditionType::ROSE};
constexpr GardenAdditionType WinterAdditions[] = {GardenAdditionType::SUN,      GardenAdditionType::WATER,    GardenAdditionType::WORM,
                                                  GardenAdditionType::SNOWBALL, GardenAdditionType::PINECONE, GardenAdditionType::EGG};

// The beds of the winter, row by row.
constexpr std::string_view ShapeF = "11111111111111111111", ShapeI = "11110110011011111111", ShapeC = "00000110111111110110",
                           ShapeA = "00010011011111101100";

char Capital(char letter)
{
    return letter >= 'a' && letter <= 'z' ? char(letter - 'a' + 'A') : letter;
}

std::string Capitals(std::string_view cell)
{
    std::string text(cell);
    std::ranges::transform(text, text.begin(), Capital);
    return text;
}

// Reads one row.
class LevelReader
{
public:
    LevelReader(const Growth& garden, std::string_view row) : garden(garden), cells(LevelTable::Cells(row)) {}

    // Needs a freshly made level, because the lists are appended to and not cleared. The level's
    // number is read before the states, since their warning names it.
    void ReadInto(GardenLevel& read, int otherwise)
    {
        level = &read;
        level->level = LevelTable::ParseInt(garden.season, cells[0], otherwise);
        ReadReward();
        ReadShape();
        ReadStates();
        level->movesMax = Number(5);
        ReadGoalsAndWeights();
        level->revision = Number(garden.IsWinter() ? 23 : 26);
        if (garden.IsWinter()) level->groupId = Cell(24);
    }

private:
    std::string_view Cell(size_t index) const { return index < cells.size() ? cells[index] : std::string_view(); }
    // Negative numbers become 0, which stands for none: no goal, no weight, or no limit of moves.
    int Number(size_t index) const { return std::clamp(LevelTable::ParseInt(garden.season, Cell(index)), 0, Most); }

    void ReadReward()
    {
        std::string rarity = Capitals(Cell(1)), kind = Capitals(Cell(2));
        GardenReward& reward = level->reward;
        reward.unlockId = rarity + "_" + kind;
        reward.rarity = rarity == "R" ? GardenRewardRarity::RARE : rarity == "E" ? GardenRewardRarity::EPIC : GardenRewardRarity::COMMON;
        // An empty kind is ESSENCE in summer and UNLOCK in winter; a letter that isn't listed is
        // UNLOCK in both.
        reward.type = kind == "E" || (kind.empty() && !garden.IsWinter()) ? GardenRewardType::ESSENCE
                      : kind == "R"                                       ? GardenRewardType::ROOSTER
                      : kind == "P"                                       ? GardenRewardType::PIGEON
                      : kind == "K"                                       ? GardenRewardType::KIWI
                      : kind == "W"                                       ? GardenRewardType::WOODPECKER
                                                                          : GardenRewardType::UNLOCK;
    }

    void ReadShape()
    {
        std::string shape = Capitals(Cell(3));
        // One cell serves both seasons: HasTile goes by the size in summer and by the letter in
        // winter. Anything unknown gives the full bed, size 2 or F.
        level->fieldSize = shape == "N" ? 0 : shape == "S" ? 1 : 2;
        level->fieldType = shape == "I" || shape == "C" || shape == "A" ? shape[0] : 'F';
    }

    // "3V;2M": so many tiles, anywhere. In winter also "2:1T1": the one at that place.
    void ReadStates()
    {
        for (std::string_view entries = Cell(4); !entries.empty();)
        {
            std::string_view entry = Data::TakeUntil(entries, ';');
            GardenLevelState state{.amount = LevelTable::TakeNumber(entry)};
            if (std::string_view place = entry; garden.IsWinter() && place.starts_with(':'))
            {
                place.remove_prefix(1);
                // The number before the colon was a column and no amount: "2:1T1" first gives
                // amount 2, which moves to x while amount becomes 1. Then y is 1, and T1 is left
                // as the state.
                state.x = std::exchange(state.amount, 1);
                state.y = LevelTable::TakeNumber(place);
                if (state.x < 0 || state.y < 0) continue;
                entry = place;
            }
            if (state.amount < 1 || entry.empty()) continue;
            if (garden.IsWinter() && entry.starts_with('C'))
            {
                // The number behind a winter C is split off as the value, since the state is
                // looked up by the letter alone: "4C3" is four times C with value 3.
                std::string_view target = entry.substr(1);
                state.value = std::max(LevelTable::TakeNumber(target), 0);
                entry = entry.substr(0, 1);
            }
            state.state = entry;
            if (garden.GetState(entry))
                level->initialStates.push_back(std::move(state));
            else
                Engine::Log::Warn(fmt::format("Cannot find stateId {} @ level {}", entry, level->level));
        }
    }

    void ReadGoalsAndWeights()
    {
        // A target of 0 makes no goal, so a row without a higher one leaves the list empty, and
        // Lacks answers "no goals".
        for (size_t i = 0; i < std::size(SummerGoals); ++i)
            if (int target = Number(GoalCells + i); target > 0)
                level->goals.push_back({garden.IsWinter() ? WinterGoals[i] : SummerGoals[i], 0, target});
        for (size_t i = 0; i < 4; ++i)
            if (int weight = Number(PieceCells + i); weight > 0) level->statsPieces.push_back({GardenPieceType(i), weight});
        std::span<const GardenAdditionType> additions = SummerAdditions;
        if (garden.IsWinter()) additions = WinterAdditions;
        for (size_t i = 0; i < additions.size(); ++i)
            if (int weight = Number(AdditionCells + i); weight > 0) level->statsTiles.push_back({additions[i], weight});
    }

    const Growth& garden;
    // Views into the row given to the constructor, so that text has to outlive the reader.
    std::vector<std::string_view> cells;
    GardenLevel* level = nullptr;
};

// Each has its share of the draws.
template<class T> T Draw(const std::vector<Occurance<T>>& list)
{
    const Occurance<T>* drawn = Engine::Random::Shared().OneBy(list, &Occurance<T>::value);
    return drawn ? drawn->type : T();
}

}

GardenLevel::GardenLevel(const Growth& garden, std::string_view row, int otherwise) : season(garden.season), levelData(row)
{
    LevelReader(garden, row).ReadInto(*this, otherwise);
    // Has to follow the reading, as it copies movesMax into moves.
    Reset();
}

std::string_view GardenLevel::Lacks() const
{
    return goals.empty() ? "no goals" : statsPieces.empty() ? "no statPieces" : statsTiles.empty() ? "no statTiles" : "";
}

bool GardenLevel::HasTile(int x, int y) const
{
    if (x < 0 || y < 0 || x >= fieldX() || y >= sizeY()) return false;
    // Size 0 makes fieldY 2: y = 2 gives |5 - 6| = 1 and y = 3 gives |7 - 6| = 1, both below 2,
    // while y = 1 gives 3 and is out. Size 1 adds rows 1 and 4, size 2 the outer two.
    if (season == Season::Summer) return std::abs(2 * y + 1 - sizeY()) < fieldY(); // rows in the middle
    std::string_view shape = fieldType == 'I' ? ShapeI : fieldType == 'C' ? ShapeC : fieldType == 'A' ? ShapeA : ShapeF;
    // A shape has 4 * 5 = 20 characters, and the bounds check above keeps the index within 0 to
    // 19. In ShapeI, x = 0 and y = 1 is index 4, a 0, so no tile.
    return shape[size_t(y * sizeX + x)] == '1';
}

// Takes bought moves out of the count again, but leaves movesBought and the combo counts as they
// are.
void GardenLevel::Reset()
{
    moves = movesMax;
    for (GardenLevelGoal& goal : goals) goal.amount = 0;
    OnScoreUpdate.Raise();
}

void GardenLevel::AddMove()
{
    SetMoves(moves - 1);
}

void GardenLevel::SetMoves(int amount)
{
    moves = amount;
    OnScoreUpdate.Raise();
}

void GardenLevel::BuyMoves(int amount)
{
    movesBought += amount;
    SetMoves(moves + amount);
}

void GardenLevel::AddSpecial(GardenAdditionType special)
{
    if (special == GardenAdditionType::SPECIAL_RAINBOW) ++comboRainbowCount;
    if (special == GardenAdditionType::SPECIAL_SUN) ++comboSunCount;
    if (special == GardenAdditionType::SPECIAL_RAIN) ++comboRainCount;
}

// Points into the goals, so it holds only until that list changes; null when the level doesn't ask
// for this produce.
GardenLevelGoal* GardenLevel::GetGoal(GardenProduceType produce)
{
    auto found = std::ranges::find(goals, produce, &GardenLevelGoal::produce);
    return found == goals.end() ? nullptr : &*found;
}

void GardenLevel::AddScore(GardenProduceType produce, int amount, int points)
{
    // The braces take produce, points, amount, unlike the order of the parameters. Three FERN
    // worth 39 points bring a FERN goal 3 nearer and a POINT goal 39. An amount may pass its
    // target.
    for (GardenLevelGoal& goal : goals) goal.amount += goal.Gain({produce, points, amount});
    OnScoreUpdate.Raise();
}

bool GardenLevel::IsGoalAchieved() const
{
    // Also true for an empty list; LoadLevel keeps such levels out by asking Lacks.
    return std::ranges::all_of(goals, [](const GardenLevelGoal& goal) { return goal.amount >= goal.target; });
}

std::string GardenLevel::GoalsMissing() const
{
    std::string missing;
    for (const GardenLevelGoal& goal : goals)
        if (goal.amount < goal.target)
            missing += fmt::format("{}{}:{}", missing.empty() ? "" : ",", int(goal.produce), goal.target - goal.amount);
    return missing;
}

GardenPieceType GardenLevel::GetRandomPiece() const
{
    return Draw(statsPieces);
}

GardenAdditionType GardenLevel::GetRandomAddition() const
{
    return Draw(statsTiles);
}

bool GardenLevel::HasAddition(GardenAdditionType type) const
{
    return std::ranges::find(statsTiles, type, &GardenAdditionOccurance::type) != statsTiles.end();
}

}
