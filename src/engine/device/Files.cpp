/*
 * Finds the game's folders and builds whole-file operations from the single steps of a Disk, so
 * that a target keeps its old bytes until the new ones are synced. Steps() picks the disk a test
 * has set, or else the device's own. That choice and Root() have no lock: set them while no other
 * thread uses Files.
 */
#include "engine/device/Files.h"

#include <cerrno>
#include <cstdlib>
#include <fcntl.h>
#include <pwd.h>
#include <sys/file.h>
#include <unistd.h>

namespace Engine
{

static std::string& Root()
{
    static auto& root = *new std::string;
    return root;
}

static Disk* otherDisk = nullptr;

// Services, and whoever starts the game with an empty environment, have no HOME.
static std::string HomeFolder()
{
    const char* home = std::getenv("HOME");
    if (home && *home) return home;
    // getpwuid's result may be overwritten by later calls, so the folder is copied out once and
    // kept.
    static const std::string ofAccount = []
    {
        const passwd* account = getpwuid(getuid());
        return std::string(account ? account->pw_dir : "/tmp");
    }();
    return ofAccount;
}

// Where the system keeps such files of a player, or below the home folder.
static std::string SystemFolder(const char* variable, const char* belowHome)
{
    const char* named = std::getenv(variable);
    std::string folder = named && *named == '/' ? named : HomeFolder() + belowHome;
    return folder + "/" GAME_FOLDER;
}

std::string Files::Internal()
{
    return Data(); // phones have two folders, a desktop one
}

std::string Files::Data()
{
    return Root().empty() ? SystemFolder("XDG_DATA_HOME", "/.local/share") : Root();
}

std::string Files::Cache()
{
    return Root().empty() ? SystemFolder("XDG_CACHE_HOME", "/.cache") : Root() + "/cache";
}

FileError Files::Read(const std::string& path, std::string& bytes)
{
    return Steps().Read(path, bytes);
}

FileError Files::WriteWhole(const std::string& path, std::string_view bytes)
{
    Disk& disk = Steps();
    if (FileError error = disk.MakeFolder(FolderOf(path))) return error;
    std::string beside = path + ".temp";
    // Synced before it is renamed: otherwise a power cut could leave the target's name on half
    // written bytes.
    FileError error = disk.Write(beside, bytes);
    if (!error) error = disk.Sync(beside);
    if (!error) return Replace(beside, path);
    disk.Remove(beside); // half a file only takes room
    return error;
}

FileError Files::Replace(const std::string& from, const std::string& to)
{
    // An error from SyncFolder comes after the rename: the new file is in place, but a power cut
    // may still undo that.
    if (FileError error = Steps().Rename(from, to)) return error;
    return Steps().SyncFolder(FolderOf(to));
}

std::vector<FileInfo> Files::List(const std::string& folder)
{
    std::vector<FileInfo> files;
    Steps().List(folder, files);
    return files;
}

bool Files::Exists(const std::string& path)
{
    return Steps().Exists(path);
}

FileError Files::Delete(const std::string& path)
{
    FileError error = Steps().Remove(path);
    return error.IsMissing() ? FileError() : error;
}

std::string Files::FolderOf(const std::string& path)
{
    size_t slash = path.find_last_of('/');
    // "/data/a.json" gives "/data", "/a" gives "/" and "a" gives ".".
    return slash == std::string::npos ? "." : slash == 0 ? "/" : path.substr(0, slash);
}

bool Files::Claim(const std::string& path)
{
    if (otherDisk) return true;
    Disk::Real().MakeFolder(FolderOf(path));
    int file = open(path.c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0644); // closed by the system, when the process ends
    // Only a lock held elsewhere answers false, not a file that can't be opened. The lock belongs
    // to this opening of the file, so a second Claim of the same path is refused even in this
    // process.
    if (file < 0 || flock(file, LOCK_EX | LOCK_NB) == 0 || errno != EWOULDBLOCK) return true;
    close(file);
    return false;
}

Disk& Files::Steps()
{
    return otherDisk ? *otherDisk : Disk::Real();
}

void Files::SetRoot(const std::string& folder)
{
    Root() = folder;
}

void Files::SetDisk(Disk* disk)
{
    otherDisk = disk;
}

}
