#pragma once

#include <string>
#include <vector>

namespace ThornwakeIsland
{

// What is known of the game in one slot of the cloud.
struct SaveGameInfo
{
    int increment = 0; // the save counter
    int progress = 0;
    std::string keyId;
    std::string lastSaveTime; // Unix milliseconds
    std::string gameId;
    std::string mark{}; // of the slot's text, which may come later than the index; none in those of older programs

    template<class Io> void Fields(Io& field)
    {
        field("increment", increment);
        field("progress", progress);
        field("keyId", keyId);
        field("lastSaveTime", lastSaveTime);
        field("gameId", gameId);
        field("mark", mark);
    }
};

// The index of a player's cloud: which slot was written last, and how far the game was in each. It is stored as JSON.
struct GameStateInfo
{
    int current = 0;    // the slot of the newest save
    int used = 0;       // quick slots; 0 before the first save
    bool force = false; // customer support has put a game there that is to be restored without a question
    int increment = -1; // the save counter of the newest save
    std::string lastSaveTime;
    std::vector<std::string> infoKeys;    // the slots …
    std::vector<SaveGameInfo> infoValues; // … and what is in each

    const SaveGameInfo* Find(const std::string& key) const; // null when nothing is known of that slot
    void Put(SaveGameInfo info);
    void Forget(const std::string& key);

    template<class Io> void Fields(Io& field)
    {
        field("current", current);
        field("used", used);
        field("force", force);
        field("increment", increment);
        field("lastSaveTime", lastSaveTime);
        field("infoKeys", infoKeys);
        field("infoValues", infoValues);
    }
};

}
