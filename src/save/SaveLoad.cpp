#include "save/SaveLoad.h"

#include "content/records/game/CookBook.h"
#include "content/records/game/CookBookVersion.h"
#include "content/records/game/GameData.h"
#include "content/records/game/World.h"
#include "engine/core/Log.h"
#include "save/SaveLoadUtil.h"

#include <fmt/format.h>

#include <algorithm>
#include <utility>

namespace ThornwakeIsland
{

using Data::CookBookVersion;
using Data::GameData;
using Engine::FileError;
using Engine::Files;

SaveLoad::~SaveLoad()
{
    Engine::Worker::Finish();
}

// ---- finding and loading

std::vector<std::string> SaveLoad::FindSaveGames()
{
    std::vector<std::string> paths;
    Engine::Worker::Finish();
    folder.Find(paths);
    return paths;
}

bool SaveLoad::HasSaveGames()
{
    std::vector<std::string> paths;
    Engine::Worker::Finish();
    return folder.Find(paths) || !paths.empty();
}

// What keeps a game from being played, or nothing.
static const char* FaultOf(const GameData* game)
{
    if (!game) return "Data is null";
    if (game->Objects.IsEmpty()) return "There are no objects in the game!";
    for (const auto& [id, object] : game->Objects)
        if (!object || id.IsAbsent()) return "Some object is null";
    if (game->Groups.IsEmpty()) return "No groups in the game!";
    for (const auto& [id, members] : game->Groups)
    {
        if (id.IsAbsent() || members.IsEmpty()) return "No group";
        if (members.Contains(nullptr)) return "no object in group";
    }
    return game->WantAmounts.IsAbsent() ? "Wants are null!" : nullptr;
}

bool SaveLoad::IsGameDataValid(const GameData* game)
{
    errorStack.clear();
    const char* fault = FaultOf(game);
    if (fault) errorMessage = fault;
    return !fault;
}

GameData* SaveLoad::ReadGame(std::string_view bytes, std::string& fault)
{
    GameData* game = Try([&] { return GameDataSerializer::Read<GameData>(bytes); });
    const char* found = FaultOf(game);
    fault = found ? found : "";
    return found ? nullptr : game;
}

GameData* SaveLoad::GameDataFromByteArray(std::optional<std::string_view> bytes)
{
    GameData* game = bytes ? FromByteArray<GameData>(*bytes) : nullptr;
    return IsGameDataValid(game) ? game : nullptr;
}

GameData* SaveLoad::LoadGame(const std::string& path)
{
    GameData* game = Load<GameData>(path);
    return game && IsGameDataValid(game) ? game : nullptr;
}

bool SaveLoad::IsTooNew(std::string_view save, const CookBookVersion& shipped)
{
    try
    {
        const CookBookVersion* version = GameDataSerializer::ReadVersion(save);
        const int revision = std::max(shipped.Revision, 1); // a game's revision 0 comes back as 1
        return version && std::pair(version->Version, version->Revision) > std::pair(shipped.Version, revision);
    }
    catch (const std::exception&)
    {
        return false; // it is damaged
    }
}

GameData* SaveLoad::LoadGame(const CookBookVersion* shipped, LoadResult* result)
{
    auto answer = [result](LoadResult what, GameData* game)
    {
        if (result) *result = what;
        return game;
    };
    std::vector<std::string> paths;
    Engine::Worker::Finish();
    if (folder.Find(paths)) return answer(LoadResult::OutOfReach, nullptr);
    folder.ForgetNotes();
    for (const std::string& path : paths)
    {
        std::string bytes, fault;
        if (FileError error = Files::Read(path, bytes))
        {
            Engine::Log::Error(fmt::format("{} can't be read: {}", path, error.Words()));
            folder.NoteDamaged(path);
            continue;
        }
        if (shipped && IsTooNew(bytes, *shipped)) return answer(LoadResult::TooNew, nullptr);
        GameData* game = ReadGame(bytes, fault);
        if (!game)
        {
            Engine::Log::Error(fmt::format("{} is damaged: {}", path, fault));
            errorMessage = fault;
            folder.NoteDamaged(path);
            continue;
        }
        errorMessage.clear();
        errorStack.clear();
        folder.Config.LastGoodLoadPath = path;
        return answer(path == paths.front() ? LoadResult::Newest : LoadResult::Older, game);
    }
    return answer(LoadResult::NoGame, nullptr);
}

// ---- saving

std::optional<std::string> SaveLoad::GameDataToByteArray(const GameData* game)
{
    if (!game) return {};
    Engine::RecordScope scope;
    GameData* save = New<GameData>(*game); // its own tables and world, the same objects: saving never changes the game
    if (game->World) save->World = New<Data::World>(*game->World);
    save->Groups.RemoveIf([](const auto& group) { return group.Value.IsEmpty(); });
    AddSaveStates(*save);
    return Try([&] { return std::optional(std::string(serializer.WriteSave(*save))); });
}

// On the worker.
SaveResult SaveLoad::Store(std::string bytes, const std::string& name)
{
    SaveResult result;
    std::string temporary = folder.GetSaveGamePath("random.tmp");
    auto fail = [&](const std::string& words, const std::string& where)
    {
        Files::Delete(temporary); // half a save only takes room
        result.Error = words;
        result.Stack = where;
        return result;
    };
    if (folder.Config.Prefix.empty()) return fail("There is no folder for saves", "SaveLoadConfig.Prefix is empty");
    if (!name.empty() && !SaveLoadUtil::IsPlainName(name)) return fail("This is no name for a save", name);

    folder.SaveLastGoodKnown();
    if (FileError error = folder.Write(temporary, bytes)) return fail(error.Words(), "writing " + temporary);

    std::string written;
    if (FileError error = Files::Read(temporary, written)) return fail(error.Words(), "reading " + temporary);
    if (written != bytes) return fail("The disk holds something else than was written", "reading " + temporary);
    {
        Engine::RecordScope scope;
        if (!ReadGame(written, result.Error))
        {
            result.Stack = "checking " + temporary; // the file stays, so that somebody can look into it
            return result;
        }
    }

    folder.SetAsideDamaged();
    std::string path;
    if (FileError error = folder.Publish(temporary, name, path)) return fail(error.Words(), "replacing " + path);
    folder.Rotate(path);
    result.Path = std::move(path);
    result.Bytes = std::move(bytes);
    return result;
}

void SaveLoad::Post(std::string bytes, const std::string& name, std::function<void(SaveResult)> then)
{
    auto result = std::make_shared<SaveResult>();
    auto store = [this, result, name, bytes = std::move(bytes)]() mutable { *result = Store(std::move(bytes), name); };
    auto tell = [this, result, then = std::move(then), own = ++ticket]
    {
        errorMessage = result->Error;
        errorStack = result->Stack;
        if (!result->Error.empty()) Engine::Log::Error(fmt::format("The game was not saved: {}, {}", result->Error, result->Stack));
        if (then && own == ticket) then(std::move(*result));
    };
    lastSave = Engine::Worker::Run(std::move(store), std::move(tell));
}

void SaveLoad::SaveGame(std::string bytes, const std::string& name)
{
    if (bytes.empty()) return;
    Post(std::move(bytes), name, {});
    Engine::Worker::Finish();
}

void SaveLoad::SaveGameAsync(std::string bytes, std::function<void(SaveResult)> then)
{
    if (bytes.empty()) return;
    lastSave.Cancel();
    Post(std::move(bytes), "", std::move(then));
}

void SaveLoad::CancelSaveAsync()
{
    lastSave.Cancel();
    ++ticket;
}

// ---- the content on this device

std::string SaveLoad::ContentPath(const char* name) const
{
    return SaveLoadUtil::GetPath({folder.Config.DefaultPath(), SaveLoadConfig::COOKBOOK_FOLDER_NAME, name});
}

bool SaveLoad::HasCookBookVersion() const
{
    return Files::Exists(ContentPath(SaveLoadConfig::COOKBOOK_VERSION_NAME));
}

void SaveLoad::SaveCookBookVersion(const CookBookVersion* version)
{
    Save(version, ContentPath(SaveLoadConfig::COOKBOOK_VERSION_NAME));
}

CookBookVersion* SaveLoad::LoadCookBookVersion()
{
    return Load<CookBookVersion>(ContentPath(SaveLoadConfig::COOKBOOK_VERSION_NAME));
}

void SaveLoad::DeleteCookbookVersion()
{
    Files::Delete(ContentPath(SaveLoadConfig::COOKBOOK_VERSION_NAME));
}

bool SaveLoad::HasCookBook() const
{
    return Files::Exists(ContentPath(SaveLoadConfig::COOKBOOK_FILE_NAME));
}

void SaveLoad::DeleteCookbook()
{
    Files::Delete(ContentPath(SaveLoadConfig::COOKBOOK_FILE_NAME));
}

Data::CookBook* SaveLoad::DeserializeCookBook(std::string_view bytes)
{
    return FromByteArray<Data::CookBook>(bytes);
}

CookBookVersion* SaveLoad::DeserializeCookBookVersion(std::string_view bytes)
{
    return FromByteArray<CookBookVersion>(bytes);
}

// ---- deleting and renaming

void SaveLoad::DeleteAll()
{
    CancelSaveAsync();
    DeleteLogbook();
    folder.DeleteAll();
}

void SaveLoad::DeleteLogbook()
{
    Engine::Worker::Finish();
    for (const char* logbook : {"Logbook.save", "Logbook.save.temp", "Logbook.save.damaged"})
        Files::Delete(SaveLoadUtil::GetPath({folder.Config.PersistantPath(), logbook}));
}

void SaveLoad::RemoveAll()
{
    for (const std::string& path : FindSaveGames()) DeleteGame(path);
}

void SaveLoad::DeleteGame(const std::string& path)
{
    Engine::Worker::Finish();
    if (FileError error = Files::Delete(path)) Engine::Log::Error(fmt::format("{} stays: {}", path, error.Words()));
}

bool SaveLoad::RenameGame(const std::string& path, const std::string& name)
{
    Engine::Worker::Finish();
    if (Files::Exists(folder.GetSaveGamePath(name))) return false;
    std::string renamed;
    return !folder.Publish(path, name, renamed);
}

// ---- records as bytes and files

void SaveLoad::LogFailure(std::string_view words)
{
    Engine::Log::Error(fmt::format("Records can't be stored or read: {}", words));
}

void SaveLoad::Replace(const std::string& path, std::string_view bytes)
{
    if (FileError error = Files::WriteWhole(path, bytes)) Engine::Log::Error(fmt::format("{} stays as it was: {}", path, error.Words()));
}

}
