#pragma once

#include "content/records/RecordClasses.h"
#include "engine/core/Asked.h"
#include "engine/device/Files.h"
#include "engine/device/Worker.h"
#include "save/GameDataSerializer.h"
#include "save/SaveFolder.h"

#include <functional>
#include <optional>
#include <string>
#include <string_view>

namespace ThornwakeIsland
{

namespace Data
{
class CookBook;
class CookBookVersion;
}

// What came of looking for a saved game.
enum class LoadResult
{
    NoGame,     // there is none that can be read
    OutOfReach, // nobody can look into the folder of saves just now: it may hold games, so the start ends here
    Newest,
    Older,  // the newest could not be read; what was played since then is lost
    TooNew, // it was played with newer content than this program has. Nothing may be saved over it: the start ends here
};

// How one save went.
struct SaveResult
{
    std::string Path;  // empty when the game was not saved
    std::string Error; // in words, such as "Disk full"
    std::string Stack; // where it happened
    std::string Bytes; // what was to be saved, for the cloud
};

// The one place where the player's progress touches the disk: it saves games so that none is ever lost, finds the newest good
// one at the start, and turns records into bytes and texts. Saves are written by the worker, one after the other; everything
// here is called on the main thread, and what looks at the files waits until those saves are done.
class SaveLoad
{
public:
    ~SaveLoad();

    void Init(SaveLoadConfig config) { folder.Config = std::move(config); }
    SaveLoadConfig& Config() { return folder.Config; }
    int Increment() const { return folder.Increment; }

    // Why the last save or check failed, and where. Whoever reports them clears them.
    std::string errorMessage;
    std::string errorStack;

    // ---- finding and loading

    // Paths of all saves, the newest first and the checkpoint last. None when nobody can look into their folder just now.
    std::vector<std::string> FindSaveGames();

    // Whether there are saves. True also when nobody can look into their folder just now.
    bool HasSaveGames();

    // The newest game that can be read and is whole, or null; `result` says more. With the version of the shipped content it
    // refuses a game of newer content.
    Data::GameData* LoadGame(const Data::CookBookVersion* shipped = nullptr, LoadResult* result = nullptr);

    // The game of one file, or null.
    Data::GameData* LoadGame(const std::string& path);

    // The game in these bytes, or null; errorMessage says why.
    Data::GameData* GameDataFromByteArray(std::optional<std::string_view> bytes);

    // The same for any thread. Games that come from elsewhere, such as the cloud, are read on the worker, in a RecordScope.
    static Data::GameData* ReadGame(std::string_view bytes, std::string& fault);

    // Whether a saved game was played with newer content than this, so that it may have things that this program doesn't know, or can't
    // even read. For any thread, like ReadGame.
    static bool IsTooNew(std::string_view save, const Data::CookBookVersion& shipped);

    // Whether a game is whole enough to be played and saved. If not, errorMessage says why.
    bool IsGameDataValid(const Data::GameData* game);

    // ---- saving

    // The bytes of the game that is being played, with the state of all managers and without what the content gives back.
    // None when it can't be written; the log says why. This is the main thread's whole share of a save.
    std::optional<std::string> GameDataToByteArray(const Data::GameData* game);

    // Writes the state of all managers into a game that is to be saved. Data::Installation answers it.
    static inline Engine::Asked<void(Data::GameData& save)> AddSaveStates;

    // Saves the bytes as the newest game, or under a name, and waits until they are safe on the disk.
    void SaveGame(std::string bytes, const std::string& name = "");

    // The same without waiting. It takes the place of a save that hasn't begun. `then` hears how it went, unless a newer save was
    // asked for meanwhile, or CancelSaveAsync was called.
    void SaveGameAsync(std::string bytes, std::function<void(SaveResult)> then = {});

    // A save that hasn't begun never will. One that has is finished, but nobody hears of it.
    void CancelSaveAsync();

    // ---- the content on this device

    bool HasCookBookVersion() const;
    void SaveCookBookVersion(const Data::CookBookVersion* version);
    Data::CookBookVersion* LoadCookBookVersion();
    void DeleteCookbookVersion();

    // A copy of the content among the player's files. This program never writes one, and deletes one that it finds.
    bool HasCookBook() const;
    void DeleteCookbook();

    // The content that ships with the game.
    Data::CookBook* DeserializeCookBook(std::string_view bytes);
    Data::CookBookVersion* DeserializeCookBookVersion(std::string_view bytes);

    // ---- deleting and renaming

    // Every save and the logbook: the player starts over.
    void DeleteAll();

    // For when the game that the logbook tells of isn't played any more.
    void DeleteLogbook();

    // Every save that FindSaveGames finds.
    void RemoveAll();
    void DeleteGame(const std::string& path);

    // False when the name isn't a plain file name, another save has it, or the file can't be moved.
    bool RenameGame(const std::string& path, const std::string& name);

    // Makes this the only running game that saves here, until it ends. False when there is another one.
    bool Claim() const { return folder.Claim(); }

    // ---- records as bytes and files; none or null when it can't be done, and the log says why

    template<class T> std::optional<std::string> ToByteArray(const T* record)
    {
        if (!record) return {};
        return Try([&] { return std::optional(std::string(serializer.Write(*record))); });
    }
    template<class T> T* FromByteArray(std::string_view bytes)
    {
        return Try([&] { return serializer.Read<T>(bytes); });
    }

    // A new record like this one, with all that hangs from it, as if it had been saved and loaded.
    template<class T> T* DeepClone(const T* record)
    {
        return record ? Try([&] { return serializer.Copy(*record); }) : nullptr;
    }

    // A file with one record in it. What stands there is only replaced when the new one is safe on the disk.
    template<class T> void Save(const T* record, const std::string& path)
    {
        if (std::optional<std::string> bytes = ToByteArray(record)) Replace(path, *bytes);
    }
    template<class T> T* Load(const std::string& path)
    {
        std::string bytes;
        return Engine::Files::Read(path, bytes) ? nullptr : FromByteArray<T>(bytes);
    }

    // ---- cloud text (CloudText.cpp): packed bytes in plain letters

    static std::string Encode(std::string_view bytes);

    // Throws when the text is damaged, or would become more than 64 MB.
    static std::string Decode(std::string_view text);

private:
    template<class F> static auto Try(F work) -> decltype(work())
    {
        try
        {
            return work();
        }
        catch (const std::exception& failure)
        {
            LogFailure(failure.what());
            return {};
        }
    }
    static void LogFailure(std::string_view words);
    static void Replace(const std::string& path, std::string_view bytes);

    std::string ContentPath(const char* name) const;
    SaveResult Store(std::string bytes, const std::string& name);
    void Post(std::string bytes, const std::string& name, std::function<void(SaveResult)> then);

    SaveFolder folder; // the worker's while a save is under way
    GameDataSerializer serializer;
    Engine::Task lastSave;
    int ticket = 0; // of the newest save
};

}
