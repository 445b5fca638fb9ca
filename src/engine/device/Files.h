#pragma once

#include "engine/device/Disk.h"

namespace Engine
{

// The game's files. Each call answers what went wrong, and none leaves a target half written: a file is either the old
// one or the new one, also after a power cut or on a full disk. Safe on any thread.
class Files
{
public:
    // Folders of the game, absolute and without a slash at the end. The system may empty the last one at any time.
    static std::string Internal();
    static std::string Data();
    static std::string Cache();

    static FileError Read(const std::string& path, std::string& bytes);

    // Makes the folder, writes beside the target (its name + ".temp"), flushes, renames over it and flushes the folder.
    static FileError WriteWhole(const std::string& path, std::string_view bytes);

    // Puts a finished file in the place of another, for good.
    static FileError Replace(const std::string& from, const std::string& to);

    // The files of a folder by name; none when there is no such folder, or nobody can look into it: Steps().List tells which.
    static std::vector<FileInfo> List(const std::string& folder);
    static bool Exists(const std::string& path);

    // A file that isn't there is no error.
    static FileError Delete(const std::string& path);

    // The folder that a file, or another folder, lies in.
    static std::string FolderOf(const std::string& path);

    // Keeps a file for this process until it ends, and makes it when there is none. False when another process keeps it.
    static bool Claim(const std::string& path);

    // The single steps, for callers that need them apart.
    static Disk& Steps();

    // All folders lie below this one from now on. Empty: where the system keeps them.
    static void SetRoot(const std::string& folder);

    // Another disk, or null for the device's own. It must outlive its use.
    static void SetDisk(Disk* disk);
};

}
