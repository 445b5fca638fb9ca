#pragma once

#include "engine/core/values/DateTime.h"

#include <string>
#include <string_view>
#include <vector>

namespace Engine
{

// What went wrong with a file, in words for a player; false when nothing did.
class FileError
{
public:
    FileError() = default;
    explicit FileError(int code) : code(code) {} // one of errno's

    explicit operator bool() const { return code != 0; }
    bool IsDiskFull() const;
    bool IsMissing() const; // there is no such file or folder
    std::string Words() const;

    friend bool operator==(FileError, FileError) = default;

private:
    int code = 0;
};

struct FileInfo
{
    std::string Name;
    int64_t Size = 0;
    DateTime Written;    // UTC
    bool IsLink = false; // to a file that may lie anywhere
};

// The steps that files are read and replaced by. Whole files only; paths are absolute. Safe on any thread.
// Callers use Files; this is the seam where a test puts a disk that fills up or loses its power.
class Disk
{
public:
    virtual ~Disk() = default;

    // Reads a whole file. One of more than MaxBytes can't be the game's, and isn't read.
    static constexpr size_t MaxBytes = 64 << 20;
    virtual FileError Read(const std::string& path, std::string& bytes) = 0;

    // Makes the file anew, never through a link. It may be half written after a failure, and gone after a power cut until synced.
    virtual FileError Write(const std::string& path, std::string_view bytes) = 0;
    virtual FileError Sync(const std::string& path) = 0;

    // Puts a file in the place of another in one step. It may be undone by a power cut until the folder is synced.
    virtual FileError Rename(const std::string& from, const std::string& to) = 0;
    virtual FileError SyncFolder(const std::string& folder) = 0;

    virtual FileError Remove(const std::string& path) = 0;
    virtual bool Exists(const std::string& path) = 0;

    // With all folders above it; nothing when it exists.
    virtual FileError MakeFolder(const std::string& folder) = 0;

    // The files of a folder by name, without its sub-folders. None after a failure.
    virtual FileError List(const std::string& folder, std::vector<FileInfo>& files) = 0;

    // The device's own disk.
    static Disk& Real();
};

}
