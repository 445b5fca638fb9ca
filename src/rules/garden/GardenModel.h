#pragma once

#include "rules/garden/GardenLevel.h"
#include "rules/garden/GardenPop.h"
#include "rules/garden/GardenSaveGame.h"
#include "rules/garden/LevelTable.h"

#include <memory>
#include <optional>

namespace ThornwakeIsland::Gardens
{

// An opened garden: its levels, the one that is played, and what outlives it. It knows no screen. Whoever shows it listens.
class GardenModel
{
public:
    explicit GardenModel(Growth& garden);

    Engine::Event<> OnLevelUpdate; // another level has begun; whoever follows its score listens to it anew
    Engine::Event<> OnLevelStart;  // winter: and may be played now
    Engine::Event<> OnCommitScore; // the goals show all that was harvested

    std::map<std::string, GardenPop, std::less<>> popups;
    Growth& garden;
    std::unique_ptr<GardenLevel> level; // null until one is loaded
    bool running = false;               // pieces can be dragged, and the level can end
    bool rewardPaid = false;            // it is won, and its card given: it is never played again
    bool storyDue = false;              // but its note is still open, and a story begins there

    int cumulativeMoves = 0, cumulativePoints = 0;
    int specialBombCount = 0, specialDiscardCount = 0, specialFiveMoves = 0; // boosters that the player owns

    // Takes a table in when there is a level in it that can be played, and answers that. Another one then stays.
    bool SetData(std::string_view text);
    void ReadContentTable(); // the one that the game brings along, as it is now

    // False for a level that doesn't exist or can't be played; the one before then stays, but doesn't run. A row of its own
    // holds over the table's. A group: only a level of that one.
    bool LoadLevel(int levelId, std::string_view data = {}, const std::string* groupId = nullptr);

    // So many levels on, or the next that can be played after it. The summer begins again after its last level; the winter stays
    // in its group, when it has one, and answers -1 at the end.
    int NextLevel(int count = 1, bool ignoreGroup = false);
    int PreviousLevel(int count = 1, bool ignoreGroup = false) { return NextLevel(-count, ignoreGroup); }
    void RestartLevel();
    void StartLevel() { OnLevelStart.Raise(); }

    int GetFirstLevel(const std::string& groupId); // -1 when there is none
    int TotalLevelsInGroup() const;
    int LevelInGroup() const { return LevelInGroup(level->level); } // counted from 1
    int LevelInGroup(int levelId) const;                            // of that one, or of the next; -1 after the last

    void SetMoves(int amount);
    void AddMove(); // one is used
    void AddScore(GardenProduceType produce, int amount, int points);
    void UpdateScore();

    // Where the garden stands, but for its tiles and pieces; none while nothing is played. Harvests that are still on their way
    // count as brought in. A level whose card has been given is behind the player, so then it is the beginning of the next one.
    std::optional<GardenSaveGame> Save(const std::vector<GardenStateReward>& owed = {}) const;

    // Loads the level of such a game, or the next one that exists. True when its tiles and pieces belong to it. Play goes on, and
    // the level may end, when all is in its place: set `running`, and call UpdateScore.
    bool Load(const GardenSaveGame& save);
    void AddSpecials(const GardenSaveGame& gift); // boosters, of a saved game or given to the player

private:
    void ReadTable(); // the last one that came from outside, else the one of the content
    void Take(LevelTable newTable);
    int After(int levelId, int count, bool ignoreGroup) const;
    int Find(int64_t from, bool backwards, const std::string* groupId) const;

    LevelTable table;
};

}
