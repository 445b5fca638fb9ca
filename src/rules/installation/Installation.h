#pragma once

#include "content/records/game/CookBook.h"
#include "content/records/game/GameData.h"

#include <memory>
#include <string_view>
#include <vector>

namespace ThornwakeIsland
{
class SaveLoad;
}

namespace ThornwakeIsland::Data
{

class Explore;

// Makes content and a game those that are played (Collection), and knows how far that is. Nobody else sets these states.
class Installation
{
public:
    static bool IsLoading() { return isLoading; }                 // a game is being installed
    static bool IsUpgrading() { return isUpgrading; }             // and carried over to newer content
    static bool IsCreatingCookbok() { return isCreatingCookbok; } // the content compiler runs
    static bool IsNewGame() { return isNewGame; }                 // the game began with this content
    static bool DoUpgrade() { return doUpgrade; }                 // the next installation carries the game over
    static bool IsGameDataLoaded() { return isGameDataLoaded; }   // a game is there, whole; until then nothing may be saved
    static bool IsCookBookLoaded() { return isCookBookLoaded; }   // content is there

    // --- One start of a game, in this order: Init once a process; OpenHeap; SetCookBook; a stored game or CreateGameData;
    // --- AfterDeserialize; SetGameData

    static void Init();

    // Records made from here on live until the installation after the next one begins.
    static void OpenHeap();

    // Null between two games.
    static void SetCookBook(CookBook* value);

    // A new game, with all that the content gives at the start.
    static GameData* CreateGameData();

    // Gives a game that was read back what the content says of its objects. The game is carried over to the present content
    // when that is newer, or when it is asked for here.
    static void AfterDeserialize(GameData* gameData, bool isUpgrade = false);

    // Binds the wants to the game, carries it over if need be, and tells everybody. Null only announces that another game
    // will come.
    static void SetGameData(GameData* value);

    // --- Saving

    // Writes into a game that is to be saved what others keep while it is played: clock, achievements, what is left of wants.
    static void AddSaveStates(GameData& save);

    // The files that games are saved in.
    static ThornwakeIsland::SaveLoad& SaveLoad() { return *saveLoad; }

    // --- Compiles the three content documents. When one of them can't be compiled, everything stays as it was.

    static CookBook* CreateCookBook(std::string_view data, std::string_view map, std::string_view camp);

    // --- How many sites of the island were ever open

    static int Progress() { return progress; }
    static std::vector<const Explore*> OpenedSites(const GameData& gameData); // those; for any thread
    static void RecalculateProgress();

private:
    static void CarryOver();

    static inline bool isLoading = false;
    static inline bool isUpgrading = false;
    static inline bool isCreatingCookbok = false;
    static inline bool isNewGame = false;
    static inline bool doUpgrade = false;
    static inline bool isGameDataLoaded = false;
    static inline bool isCookBookLoaded = false;
    static inline bool firstLoad = true;
    static inline int progress = 0;
    static std::unique_ptr<ThornwakeIsland::SaveLoad> saveLoad;
};

}
