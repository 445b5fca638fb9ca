/*
 * Passes each request on to the real disk and notes beforehand, in a step that others can read,
 * what is about to happen. The path and the step before decide which note it is. A process that is
 * killed in the middle of a request therefore leaves behind the step it was in.
 */
#include "WatchedDisk.h"

using Engine::FileError;

// The names stand in the order of Step, so a new step needs its name at the same place. Count has
// none and must not be passed.
const char* NameOf(Step step)
{
    constexpr const char* Names[] = {
        "playing",
        "starting",
        "writing the checkpoint",
        "flushing the checkpoint",
        "putting the checkpoint in its place",
        "writing a save",
        "flushing a save",
        "reading it back and checking it",
        "giving it its name",
        "flushing the folder",
        "deleting an old save",
    };
    return Names[int(step)];
}

// Looks at the whole path, so a folder with this word in its name would turn all files in it into
// checkpoints.
static bool IsCheckpoint(const std::string& path)
{
    return path.find("checkpoint") != path.npos;
}

// A save is checked from here until it gets its name.
FileError WatchedDisk::Read(const std::string& path, std::string& bytes)
{
    if (path.ends_with("random.tmp")) now = Step::CheckingSave;
    return Real().Read(path, bytes);
}

FileError WatchedDisk::Write(const std::string& path, std::string_view bytes)
{
    now = IsCheckpoint(path) ? Step::WritingCheckpoint : Step::WritingSave;
    return Real().Write(path, bytes);
}

FileError WatchedDisk::Sync(const std::string& path)
{
    now = IsCheckpoint(path) ? Step::FlushingCheckpoint : Step::FlushingSave;
    return Real().Sync(path);
}

FileError WatchedDisk::Rename(const std::string& from, const std::string& to)
{
    now = IsCheckpoint(to) ? Step::ReplacingCheckpoint : Step::NamingSave;
    return Real().Rename(from, to);
}

FileError WatchedDisk::SyncFolder(const std::string& folder)
{
    // Only the flush that follows the naming of a save counts. After a checkpoint was put in its
    // place, the step stays as it is.
    if (now == Step::NamingSave) now = Step::FlushingFolder;
    FileError error = Real().SyncFolder(folder);
    if (now == Step::FlushingFolder) now = Step::Playing;
    return error;
}

FileError WatchedDisk::Remove(const std::string& path)
{
    now = Step::DeletingOldSave;
    FileError error = Real().Remove(path);
    // Also when the file couldn't be deleted: the error goes to the caller, and the step is over.
    now = Step::Playing;
    return error;
}
