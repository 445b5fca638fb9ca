#pragma once

#include "engine/device/Disk.h"

#include <cstddef>
#include <map>
#include <memory>
#include <mutex>
#include <set>

namespace Engine
{

// A disk in memory that can fill up and lose its power, for tests. It remembers what a real one would still hold after
// a power cut: the bytes of files that were synced, and the names of folders that were.
class MemoryDisk : public Disk
{
public:
    // What a power cut takes of the things that weren't synced. A real disk does one or the other: test both.
    enum class Loss
    {
        Names,  // folders are as they were last synced
        Bytes,  // names are in place, but unsynced files are cut in half
        Nothing // only the program ended, not the device
    };

    // Bytes that it holds altogether. A write beyond them ends half done with "Disk full".
    size_t Room = size_t(-1);

    // Steps that changed something or tried to, since the beginning.
    int StepsTaken() const;

    // The power fails after this many further steps. All later ones fail and change nothing until PowerUp.
    void CutPowerAfter(int steps);
    void PowerUp(Loss loss);

    FileError Read(const std::string& path, std::string& bytes) override;
    FileError Write(const std::string& path, std::string_view bytes) override;
    FileError Sync(const std::string& path) override;
    FileError Rename(const std::string& from, const std::string& to) override;
    FileError SyncFolder(const std::string& folder) override;
    FileError Remove(const std::string& path) override;
    bool Exists(const std::string& path) override;
    FileError MakeFolder(const std::string& folder) override;
    FileError List(const std::string& folder, std::vector<FileInfo>& files) override;

private:
    struct File
    {
        std::string Bytes, Synced;
        bool IsSynced = false;
        DateTime Written;
    };
    using Names = std::map<std::string, std::shared_ptr<File>>;

    bool TakeStep();

    mutable std::mutex lock;
    Names now, synced;
    std::set<std::string> folders;
    int steps = 0, stepsLeft = -1;
};

}
