/*
 * Keeps texts as files in a folder that several devices may write to, and refuses updates made
 * without knowing what is stored there. Write takes a lock, compares the stored counter and the
 * marks of stored texts with what the update expects, and then lets Put replace the files. Read
 * takes no lock, so the order in which Put works matters to whoever reads meanwhile.
 */
#include "services/outside/CloudFolder.h"

#include "content/reading/Json.h"
#include "engine/core/Log.h"
#include "engine/device/FileLock.h"
#include "engine/device/Files.h"

#include <algorithm>
#include <cctype>
#include <fmt/format.h>
#include <zlib.h>

namespace ThornwakeIsland
{

using namespace Engine;

static constexpr int64_t LargestGame = 1'000'000;
static constexpr double LongestWait = 5; // for another device that writes

// Other files may lie there: halves of ours, and what programs make that bring folders from device to device.
static bool IsKey(const std::string& name)
{
    // The dots in "info.temp" and ".lock" keep our own helper files out.
    return !name.empty() && std::ranges::all_of(name, [](unsigned char c) { return std::isalnum(c); });
}

int CloudFolder::CounterOf(const std::string& index)
{
    return Data::Json::Read(index)["increment"].AsInt(-1);
}

FileError CloudFolder::Reach() const
{
    // The list itself is dropped; only whether the place can be listed counts. A place that isn't
    // shared passes unchecked.
    std::vector<FileInfo> files;
    return isShared ? Files::Steps().List(place, files) : FileError();
}

Result<KeyTexts> CloudFolder::Read(const std::vector<std::string>& keys) const
{
    std::vector<FileInfo> files;
    FileError error = Files::Steps().List(folder, files);
    // When the folder is missing but the place is there, the error is cleared and the answer is an
    // empty set of texts, not a failure. No keys at all means every key.
    if (error.IsMissing()) error = Reach(); // nothing was ever written, or the drive is gone
    if (error) return Result<KeyTexts>::Failed(place + ": " + error.Words());
    KeyTexts texts;
    for (const FileInfo& file : files)
    {
        if (!IsKey(file.Name) || (!keys.empty() && !std::ranges::count(keys, file.Name))) continue;
        // The entry is made before the size is looked at, which is why a file that is too large
        // still appears, with an empty text. One that can't be read fails the whole answer, so
        // that nobody takes a part for everything.
        std::string& text = texts[file.Name];
        if (file.Size > LargestGame)
            Log::Warn("the cloud's " + file.Name + " is too large to be a game's");
        else if (FileError error = Files::Read(FileOf(file.Name), text))
            return Result<KeyTexts>::Failed(file.Name + ": " + error.Words());
    }
    return texts;
}

Result<Done> CloudFolder::Write(const DataUpdate& update) const
{
    if (FileError error = Reach()) return Result<Done>::Failed(error.Words());
    if (FileError error = Files::Steps().MakeFolder(folder)) return Result<Done>::Failed(error.Words());
    // The lock file lies in the folder, so the folder has to be made first. The checks below come
    // under the lock, or another device could write between them and Put.
    FileLock lock(folder + "/.lock", LongestWait);
    if (!lock.IsHeld()) return Result<Done>::Failed("another device is writing");
    if (update.BuiltOn)
    {
        Result<KeyTexts> stored = Read({Index});
        if (!stored) return Result<Done>::Failed(stored.Error);
        auto index = stored->find(Index);
        int counter = index == stored->end() ? -1 : CounterOf(index->second);
        // An update built on 7 is refused when the index says 8. With no index stored the counter
        // is -1, which only an update built on -1 matches.
        if (counter != *update.BuiltOn) return Result<Done>::Failed(DataUpdate::Outdated);
    }
    if (IsInTheWay(update)) return Result<Done>::Failed(DataUpdate::Outdated);
    if (FileError error = Put(update)) return Result<Done>::Failed(error.Words());
    return Done();
}

std::string DataUpdate::MarkOf(std::string_view text)
{
    // The checksum in hexadecimal and the length: "123456789" gives "cbf43926-9".
    return fmt::format("{:x}-{}", crc32(0, reinterpret_cast<const Bytef*>(text.data()), uInt(text.size())), text.size());
}

bool CloudFolder::IsInTheWay(const DataUpdate& update) const
{
    if (!update.Known) return false;
    std::vector<std::string> keys;
    for (const auto& [key, text] : update.Write) keys.push_back(key);
    const Result<KeyTexts> stored = Read(keys);
    auto isUnknown = [&](const auto& text)
    {
        auto known = update.Known->find(text.first);
        return known == update.Known->end() || known->second != DataUpdate::MarkOf(text.second);
    };
    // A stored text is in the way when its key isn't known or its mark differs; a key that isn't
    // stored never is. If the files can't be read, the update is refused as well.
    return !stored || std::ranges::any_of(*stored, isUnknown);
}

FileError CloudFolder::Put(const DataUpdate& update) const
{
    auto beside = [this](const std::string& key) { return FileOf(key) + ".temp"; };
    FileError error;
    for (const auto& [key, text] : update.Write)
    {
        if (!error) error = Files::Steps().Write(beside(key), text);
        // Synced before any old file is replaced, so that a full drive shows itself while the old
        // files are still whole.
        if (!error) error = Files::Steps().Sync(beside(key));
    }
    if (error)
    {
        for (const auto& [key, text] : update.Write) Files::Delete(beside(key));
        return error;
    }
    for (const auto& [key, text] : update.Write)
        if (key != Index && !error) error = Files::Replace(beside(key), FileOf(key));
    // If an earlier replacement failed, the old index stays. Removals wait until the new index is
    // in place, as the old one may still speak of those files.
    if (update.Write.contains(Index) && !error) error = Files::Replace(beside(Index), FileOf(Index));
    for (const std::string& key : update.Remove)
        if (!error) error = Files::Delete(FileOf(key));
    return error;
}

}
