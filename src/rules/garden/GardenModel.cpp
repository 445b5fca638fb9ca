/*
 * Runs one opened garden: it picks a table of levels, builds the current level from a row, and
 * carries points, moves and boosters from one level to the next. The table is read when first
 * needed, from the cached download if something in it can be played, else from the game's content.
 * Loading a level replaces the one before, tells the listeners and sets it running. Save puts the
 * state into a GardenSaveGame; Load restores it, stopped until the caller sets running, or falls
 * back to another level.
 */
#include "rules/garden/GardenModel.h"

#include "engine/core/Log.h"
#include "engine/device/Files.h"
#include "engine/draw/pictures/Assets.h"
#include "rules/garden/LevelDownload.h"

#include <algorithm>
#include <fmt/format.h>
#include <ranges>

namespace ThornwakeIsland::Gardens
{

// The seasons differ by a prefix: levels.csv is read from content/garden/winter_levels.csv in
// winter.
static std::string Content(Season season, std::string_view name)
{
    return Engine::Assets::Text(fmt::format("content/garden/{}{}", season == Season::Winter ? "winter_" : "", name));
}

// Builds a whole level just to ask Lacks, so every check reads the row anew.
static bool CanBePlayed(const Growth& garden, const LevelTable::Row& row)
{
    return GardenLevel(garden, row.Text).Lacks().empty();
}

// What each plant is worth when the table doesn't say it, in the order of its cells.
struct Worth
{
    GardenProduceType Produce;
    int Points;
};
// The same columns as the goals in a level's row: points have cell 6 there, so HIBISKUS or FISH is
// in cell 7.
static constexpr size_t PointCells = 7;
static constexpr Worth SummerWorth[] = {{GardenProduceType::HIBISKUS, 10},  {GardenProduceType::FERN, 13},
                                        {GardenProduceType::SUNFLOWER, 17}, {GardenProduceType::LOTUS, 20},
                                        {GardenProduceType::CACTUS, 18},    {GardenProduceType::ROSE, 30}};
static constexpr Worth WinterWorth[] = {{GardenProduceType::FISH, 12},    {GardenProduceType::IGLOO, 10}, {GardenProduceType::CAVEMAN, 1},
                                        {GardenProduceType::SNOWMAN, 20}, {GardenProduceType::PINE, 17},  {GardenProduceType::PENGUIN, 30}};

GardenModel::GardenModel(Growth& garden) : popups(ReadPopups(Content(garden.season, "popups.xml"))), garden(garden) {}

// ---- Levels

bool GardenModel::SetData(std::string_view text)
{
    LevelTable newTable(garden.season, text);
    // Checked before Take, so that a table with nothing to play leaves the old one and a running
    // level alone.
    if (std::ranges::none_of(newTable.Rows | std::views::values, [this](const auto& row) { return CanBePlayed(garden, row); }))
        return false;
    Take(std::move(newTable));
    return true;
}

void GardenModel::Take(LevelTable newTable)
{
    running = false;
    table = std::move(newTable);
    if (table.Points.empty()) return;
    // Cut only after the move, because the cells are views into the text that the member now owns.
    // A short row is then filled up with empty cells.
    std::vector<std::string_view> cells = LevelTable::Cells(table.Points);
    cells.resize(size_t(LevelTable::CellCount(garden.season)));
    for (size_t i = 0; i < std::size(SummerWorth); ++i)
    {
        auto [produce, otherwise] = (garden.IsWinter() ? WinterWorth : SummerWorth)[i];
        garden.SetRewardPoints(produce, std::clamp(LevelTable::ParseInt(garden.season, cells[PointCells + i], otherwise), 0, 1'000'000));
    }
}

void GardenModel::ReadTable()
{
    std::string cached;
    if (!table.Rows.empty()) return;
    // The order matters: the file is read only if it exists, and Read answers true when it fails,
    // so SetData gets only text that was really read.
    if (!Engine::Files::Exists(LevelDownload::CacheFile(garden.season)) ||
        Engine::Files::Read(LevelDownload::CacheFile(garden.season), cached) || !SetData(cached))
        ReadContentTable();
}

void GardenModel::ReadContentTable()
{
    Take(LevelTable(garden.season, Content(garden.season, "levels.csv")));
}

// That the next level has to be of. Behind a level without one may come any.
static const std::string* GroupOf(const GardenLevel* level)
{
    return level && !level->groupId.empty() ? &level->groupId : nullptr;
}

bool GardenModel::LoadLevel(int levelId, std::string_view data, const std::string* groupId)
{
    // Stopped before anything can fail, so a failed load leaves the earlier level in place but not
    // running.
    running = false;
    ReadTable();
    if (data.empty())
    {
        auto row = table.Rows.find(levelId);
        if (row == table.Rows.end()) return false;
        data = row->second.Text;
    }
    auto next = std::make_unique<GardenLevel>(garden, data, levelId);
    if (!next->Lacks().empty()) Engine::Log::Warn(fmt::format("Level {} can't be played: {}", levelId, next->Lacks()));
    if (!next->Lacks().empty() || (groupId && next->groupId != *groupId)) return false;

    // Counted in 64 bits, so that one more than the largest int doesn't overflow. Without a group
    // it means that no later level at all can be played.
    next->isLastInGroup = Find(int64_t(next->level) + 1, false, GroupOf(next.get())) < 0;
    std::swap(level, next); // whoever listens still finds the one before
    // The flags are cleared before the event and running is set after it, so listeners meet a
    // level that isn't being played yet. The old one is freed only on return.
    rewardPaid = storyDue = false;
    OnLevelUpdate.Raise();
    running = true;
    return true;
}

// The nearest level from there on that can be played; -1 when there is none.
int GardenModel::Find(int64_t from, bool backwards, const std::string* groupId) const
{
    // Relies on rows ordered by number: with 3, 7 and 9 playable, from 5 it finds 7 forwards and 3
    // backwards. Number and group are compared first, as CanBePlayed costs far more.
    auto fits = [&](const auto& entry)
    {
        const auto& [id, row] = entry;
        return (backwards ? id <= from : id >= from) && (!groupId || row.Group == *groupId) && CanBePlayed(garden, row);
    };
    if (backwards)
    {
        auto all = table.Rows | std::views::reverse;
        auto found = std::ranges::find_if(all, fits);
        return found == all.end() ? -1 : found->first;
    }
    auto found = std::ranges::find_if(table.Rows, fits);
    return found == table.Rows.end() ? -1 : found->first;
}

int GardenModel::After(int levelId, int count, bool ignoreGroup) const
{
    const bool backwards = count < 0;
    // The count is added to the number, whatever rows lie between: 3 on from level 5 starts the
    // search at 8.
    int next = Find(int64_t(levelId) + count, backwards, ignoreGroup ? nullptr : GroupOf(level.get()));
    // Past its end the summer goes on at the lowest level, or backwards at the highest; winter
    // keeps the -1.
    if (next < 0 && !garden.IsWinter()) next = Find(backwards ? INT32_MAX : 0, backwards, nullptr);
    return next;
}

int GardenModel::NextLevel(int count, bool ignoreGroup)
{
    ReadTable();
    int next = After(level ? level->level : 0, count, ignoreGroup);
    if (next >= 0) LoadLevel(next);
    return next;
}

void GardenModel::RestartLevel()
{
    // Loads anew instead of calling Reset, so bought moves and combo counts begin at 0 too, and a
    // newer row of the table is used if there is one.
    if (!level || LoadLevel(level->level)) return;
    LoadLevel(level->level, std::string(level->levelData)); // a newer table may not have it any more
}

int GardenModel::GetFirstLevel(const std::string& groupId)
{
    ReadTable();
    if (int first = Find(0, false, &groupId); first >= 0) return first;
    ReadContentTable(); // a table from outside that has lost a whole garden
    return Find(0, false, &groupId);
}

int GardenModel::LevelInGroup(int levelId) const
{
    int place = 0;
    for (const auto& [id, row] : table.Rows)
    {
        if (row.Group != level->groupId) continue;
        ++place;
        // With 11, 12 and 14 in the group, 12 gives 2, 13 gives 3 as the place of 14, and 15 runs
        // out to -1.
        if (id >= levelId) return place;
    }
    return -1;
}

int GardenModel::TotalLevelsInGroup() const
{
    // Rows that can't be played count as well, just as in LevelInGroup, so place and total fit
    // together. Needs a loaded level.
    return int(std::ranges::count(table.Rows | std::views::values, level->groupId, &LevelTable::Row::Group));
}

// ---- Score

void GardenModel::SetMoves(int amount)
{
    if (level) level->SetMoves(amount);
}

void GardenModel::AddMove()
{
    ++cumulativeMoves;
    if (level) level->AddMove();
}

void GardenModel::AddScore(GardenProduceType produce, int amount, int points)
{
    cumulativePoints += points;
    if (level) level->AddScore(produce, amount, points);
}

void GardenModel::UpdateScore()
{
    if (!level) return;
    level->UpdateScore();
    OnCommitScore.Raise();
}

// ---- Saved games

std::optional<GardenSaveGame> GardenModel::Save(const std::vector<GardenStateReward>& owed) const
{
    if (!level) return std::nullopt;
    GardenSaveGame save{.season = garden.season,
                        .levelId = level->level,
                        .groupId = level->groupId,
                        .cumulativePoints = cumulativePoints,
                        .cumulativeMoves = cumulativeMoves,
                        .specialBomb = specialBombCount,
                        .specialFiveMoves = specialFiveMoves,
                        .specialDiscard = specialDiscardCount,
                        .rewardPaid = rewardPaid};
    // Only the next level's number is saved then, without row, moves or goals, so Load begins it
    // from the table. At the end of a winter group there is no next one, and the won level is
    // saved with rewardPaid set.
    if (int next = rewardPaid && !storyDue ? After(level->level, 1, false) : -1; next >= 0)
    {
        save.levelId = next;
        save.rewardPaid = false;
        return save;
    }
    save.moves = level->moves;
    save.data = level->levelData;
    for (const GardenLevelGoal& goal : level->goals)
    {
        int amount = goal.amount;
        // A goal at 4 with harvests of 2 and 3 under way is saved as 9; the level itself stays at
        // 4.
        for (const GardenStateReward& harvest : owed) amount += goal.Gain(harvest);
        save.goals.insert(save.goals.end(), {int(goal.produce), amount});
    }
    return save;
}

bool GardenModel::Load(const GardenSaveGame& save)
{
    constexpr int Most = 1'000'000;
    // At most 1,000,000,000, which leaves room below the largest int for what play still adds.
    cumulativePoints = std::clamp(save.cumulativePoints, 0, Most * 1000);
    cumulativeMoves = std::clamp(save.cumulativeMoves, 0, Most * 1000);
    AddSpecials(save);
    if (save.data.empty() || !LoadLevel(save.levelId, save.data))
    {
        // The level begins afresh from the table, so the saved tiles don't belong to it. If its
        // number is gone, the next one is tried, in winter within the group, then the group's
        // first, then the first of all.
        if (LoadLevel(save.levelId)) return false;
        const std::string* group = garden.IsWinter() ? &save.groupId : nullptr;
        int next = Find(save.levelId, false, group);
        if (next < 0) next = GetFirstLevel(save.groupId);
        LoadLevel(next >= 0 ? next : Find(0, false, nullptr));
        return false;
    }
    // LoadLevel has set running and cleared rewardPaid, so both are put right after it. Moves are
    // set without an event; the caller's UpdateScore tells the listeners.
    running = false;
    rewardPaid = save.rewardPaid;
    level->moves = std::clamp(save.moves, -Most, Most);
    // Pairs of produce and amount, as Save wrote them. A last number without a partner is ignored,
    // and so is a goal that the row doesn't have.
    for (size_t i = 0; i + 1 < save.goals.size(); i += 2)
        if (GardenLevelGoal* goal = level->GetGoal(GardenProduceType(save.goals[i]))) goal->amount = std::clamp(save.goals[i + 1], 0, Most);
    return true;
}

void GardenModel::AddSpecials(const GardenSaveGame& gift)
{
    specialBombCount = GardenSaveGame::WithMore(specialBombCount, gift.specialBomb);
    specialFiveMoves = GardenSaveGame::WithMore(specialFiveMoves, gift.specialFiveMoves);
    specialDiscardCount = GardenSaveGame::WithMore(specialDiscardCount, gift.specialDiscard);
}

}
