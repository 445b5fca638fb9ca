/*
 * Declares the steps of a save and a disk that reports them through an atomic that belongs to its
 * creator. The disk keeps only a reference, so the atomic must outlive it.
 */
#pragma once

#include "engine/device/Disk.h"

#include <atomic>

// What a game is doing while it saves.
enum class Step
{
    Playing,
    // The disk never sets this one. Whoever starts the game does so beforehand.
    Starting,
    WritingCheckpoint,
    FlushingCheckpoint,
    ReplacingCheckpoint,
    WritingSave,
    FlushingSave,
    CheckingSave,
    NamingSave,
    FlushingFolder,
    DeletingOldSave,
    // No step, but their number, for arrays with one place for each. It must stay last.
    Count
};

const char* NameOf(Step step);

// The device's disk, and a window through which others see what it is asked to do.
class WatchedDisk final : public Engine::Disk
{
public:
    explicit WatchedDisk(std::atomic<Step>& now) : now(now) {}

    Engine::FileError Read(const std::string& path, std::string& bytes) override;
    Engine::FileError Write(const std::string& path, std::string_view bytes) override;
    Engine::FileError Sync(const std::string& path) override;
    Engine::FileError Rename(const std::string& from, const std::string& to) override;
    Engine::FileError SyncFolder(const std::string& folder) override;
    Engine::FileError Remove(const std::string& path) override;
    // This and the next two leave the step as it was.
    bool Exists(const std::string& path) override { return Real().Exists(path); }
    Engine::FileError MakeFolder(const std::string& folder) override { return Real().MakeFolder(folder); }
    Engine::FileError List(const std::string& folder, std::vector<Engine::FileInfo>& files) override { return Real().List(folder, files); }

private:
    // May lie in memory shared with another process, which reads it while the disk works.
    std::atomic<Step>& now;
};
