/*
 * Plays a disk with two maps from paths to shared File objects: now is what the program sees,
 * synced the names that survive a power cut. Sync copies a file's bytes within its File,
 * SyncFolder copies names from now to synced, and PowerUp rebuilds the disk from what was kept.
 * Write, Sync, Rename, SyncFolder and Remove go through TakeStep, which counts them and fails once
 * the power is gone.
 */
#include "engine/device/MemoryDisk.h"

#include "engine/device/Clocks.h"
#include "engine/device/Files.h"

#include <cerrno>

namespace Engine
{

int MemoryDisk::StepsTaken() const
{
    std::scoped_lock guard(lock);
    return steps;
}

// With 3, Files::WriteWhole gets through Write, Sync and Rename and fails at SyncFolder; with 4 it
// succeeds, as MakeFolder takes no step.
void MemoryDisk::CutPowerAfter(int count)
{
    std::scoped_lock guard(lock);
    stepsLeft = count;
}

void MemoryDisk::PowerUp(Loss loss)
{
    std::scoped_lock guard(lock);
    stepsLeft = -1;
    if (loss == Loss::Nothing) return;
    if (loss == Loss::Names) now = synced;
    for (auto& [path, file] : now)
    {
        if (file->IsSynced) continue;
        // A file with synced bytes falls back to those; one without keeps the first half of what
        // was written, so 9 bytes become 4.
        file->Bytes = file->Synced.empty() ? file->Bytes.substr(0, file->Bytes.size() / 2) : file->Synced;
    }
    for (auto& [path, file] : now) file->IsSynced = true;
    synced = now;
}

// The caller holds lock. A negative stepsLeft means no limit; a failed step is counted too.
bool MemoryDisk::TakeStep()
{
    ++steps;
    if (stepsLeft == 0) return false;
    if (stepsLeft > 0) --stepsLeft;
    return true;
}

FileError MemoryDisk::Read(const std::string& path, std::string& bytes)
{
    std::scoped_lock guard(lock);
    bytes.clear();
    if (stepsLeft == 0) return FileError(EIO);
    auto found = now.find(path);
    if (found == now.end()) return FileError(ENOENT);
    bytes = found->second->Bytes;
    return {};
}

FileError MemoryDisk::Write(const std::string& path, std::string_view bytes)
{
    std::scoped_lock guard(lock);
    if (!TakeStep()) return FileError(EIO);
    if (!folders.contains(Files::FolderOf(path))) return FileError(ENOENT);
    auto& file = now[path];
    if (!file) file = std::make_shared<File>();
    file->Bytes.clear();
    file->IsSynced = false;
    file->Written = Clocks::UtcNow();
    // Counted after the old bytes are cleared, so they make room: with Room 100 and 70 used by
    // other files, 50 bytes are cut to 30 and the answer is ENOSPC.
    size_t used = 0;
    for (auto& [name, other] : now) used += other->Bytes.size();
    size_t room = Room > used ? Room - used : 0;
    file->Bytes = bytes.substr(0, room);
    return bytes.size() > room ? FileError(ENOSPC) : FileError();
}

FileError MemoryDisk::Sync(const std::string& path)
{
    std::scoped_lock guard(lock);
    if (!TakeStep()) return FileError(EIO);
    auto found = now.find(path);
    if (found == now.end()) return FileError(ENOENT);
    found->second->Synced = found->second->Bytes;
    found->second->IsSynced = true;
    return {};
}

FileError MemoryDisk::Rename(const std::string& from, const std::string& to)
{
    std::scoped_lock guard(lock);
    if (!TakeStep()) return FileError(EIO);
    auto found = now.find(from);
    if (found == now.end() || !folders.contains(Files::FolderOf(to))) return FileError(ENOENT);
    auto file = found->second;
    now.erase(found);
    now[to] = file;
    return {};
}

FileError MemoryDisk::SyncFolder(const std::string& folder)
{
    std::scoped_lock guard(lock);
    if (!TakeStep()) return FileError(EIO);
    // Erased first, so that names removed or renamed away are forgotten too.
    std::erase_if(synced, [&](auto& entry) { return Files::FolderOf(entry.first) == folder; });
    for (auto& [path, file] : now)
        if (Files::FolderOf(path) == folder) synced[path] = file;
    return {};
}

FileError MemoryDisk::Remove(const std::string& path)
{
    std::scoped_lock guard(lock);
    if (!TakeStep()) return FileError(EIO);
    return now.erase(path) ? FileError() : FileError(ENOENT);
}

bool MemoryDisk::Exists(const std::string& path)
{
    std::scoped_lock guard(lock);
    return now.contains(path);
}

FileError MemoryDisk::MakeFolder(const std::string& folder)
{
    std::scoped_lock guard(lock);
    // Walks upwards and stops at the first folder already known; FolderOf("/") is "/" again, which
    // ends the loop at the root.
    for (std::string name = folder; folders.insert(name).second;) name = Files::FolderOf(name);
    return {};
}

FileError MemoryDisk::List(const std::string& folder, std::vector<FileInfo>& files)
{
    std::scoped_lock guard(lock);
    files.clear();
    if (!folders.contains(folder)) return FileError(ENOENT);
    // The map is sorted by path, which puts the files of one folder in the order of their names.
    for (auto& [path, file] : now)
        if (Files::FolderOf(path) == folder)
            files.push_back({path.substr(path.rfind('/') + 1), int64_t(file->Bytes.size()), file->Written});
    return {};
}

}
