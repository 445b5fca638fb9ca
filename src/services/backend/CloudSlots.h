#pragma once

#include "engine/core/Ref.h"
#include "engine/core/values/DateTime.h"
#include "services/backend/GameStateInfo.h"
#include "services/outside/PlayerBackend.h"

#include <functional>

namespace ThornwakeIsland
{

struct CloudGame;

// Uploads a player's game now and then: the newest into one slot, and every twentieth and fiftieth into two others, so that
// older games remain. The index says which is which.
class CloudSlots : public Engine::Trackable
{
public:
    enum class Gate
    {
        Unknown, // the index has to be looked at before the next upload
        Open,
        Closed // a game lies there that can't be played here, or about which the player will be asked again: left alone until the next
               // start
    };

    using Callback = std::function<void(bool isUploaded)>; // called once for each call, sometimes at once

    static std::string GetKey(int slot) { return "saveGame" + std::to_string(slot); }

    // Whether an upload is due.
    bool CanSave() const;

    // The next upload needn't wait for half an hour to pass.
    void ForceSaveGame() { forceSaveGame = true; }

    // Uploads a game if that is due and the gate is open: from the bytes of a save, or one that is packed already.
    void SaveGame(const std::string& bytes, Callback callback);
    void SaveGame(const CloudGame& game, Callback callback);

    // Takes in the index that lies in the cloud. If it can't be read, no slot is known, though there may be some.
    void ReadIndex(const std::string& text);
    void ForgetIndex(); // the cloud has no index: nobody has saved yet, or another device has started over

    // ---- A shared folder brings its files in any order, also over those of this device

    static std::vector<std::string> Keys(); // the slots that are used

    // The last index that this device knew in the shared folder, when that is empty now: so it looks while its drive is away. Somebody who
    // starts over leaves a backup there.
    static std::string Missed(const KeyTexts& cloud);

    // Notes which texts are there. From now on uploads may take their place, and that of no others.
    void TakeIn(const KeyTexts& cloud);
    bool Names(const std::string& key) const;      // whether the text there is the one that the index names
    bool IsFromHere(const std::string& key) const; // whether it is the last text that this device has sent
    bool IsComplete() const;                       // whether that holds for all slots that it names

    // Allows uploads, once the games in the cloud were compared with this one. The device remembers the index beyond this run, and
    // so notices when another one has saved since.
    void Open();

    // Empties the cloud, but for a backup: the game of another device that still waited there, or else the newest save on this one.
    static void DeleteAll(std::string waiting, Answer<Done> answer);

    GameStateInfo gameState; // the index
    Gate gate = Gate::Unknown;
    bool hasAnotherSaved = false; // another device has saved since this one last knew the index
    bool hasFailed = false;       // the last upload, though nobody else had saved

private:
    bool MaySave() const { return gate == Gate::Open && !isBusySaving && CanSave(); }
    static bool IsAnothers(const GameStateInfo& index);
    void Upload(const CloudGame& game, Engine::DateTime now, const Callback& callback);
    int ChooseSlot() const;
    void TakeTextsAsTheyAre();
    std::vector<std::string> OldKeys() const;
    void OnWritten(const Result<Done>& result);

    std::optional<KeyTexts> seen; // the marks of the texts in the cloud, as far as is known
    int storedIncrement = -1;     // the counter of the index in the cloud, as far as is known
    bool forceSaveGame = false;
    bool isBusySaving = false;
};

}
