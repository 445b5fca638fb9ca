#include "engine/device/Disk.h"

#include "engine/device/Files.h"

#include <algorithm>
#include <cerrno>
#include <cstring>
#include <dirent.h>
#include <fcntl.h>
#include <memory>
#include <sys/stat.h>
#include <unistd.h>

namespace Engine
{

bool FileError::IsDiskFull() const
{
    return code == ENOSPC || code == EDQUOT;
}

bool FileError::IsMissing() const
{
    return code == ENOENT || code == ENOTDIR;
}

std::string FileError::Words() const
{
    if (!code) return "";
    return IsDiskFull() ? "Disk full" : std::strerror(code);
}

namespace
{

// Closes itself. Close() tells whether that went well: some disks report a failed write only then. It doesn't wait for the other end of a
// pipe: in a shared folder somebody may have put one in the place of any file.
class Handle
{
public:
    Handle(const std::string& path, int flags) : number(open(path.c_str(), flags | O_CLOEXEC | O_NONBLOCK, 0644)) {}
    ~Handle() { Close(); }

    explicit operator bool() const { return number >= 0; }
    int Number() const { return number; }

    FileError Close()
    {
        if (number < 0) return {};
        int answer = close(number);
        number = -1;
        return answer < 0 && errno != EINTR ? FileError(errno) : FileError();
    }

private:
    int number;
};

class RealDisk final : public Disk
{
public:
    FileError Read(const std::string& path, std::string& bytes) override
    {
        bytes.clear();
        Handle file(path, O_RDONLY);
        if (!file) return FileError(errno);
        struct stat about;
        if (fstat(file.Number(), &about) < 0) return FileError(errno);
        if (S_ISDIR(about.st_mode)) return FileError(EISDIR);
        constexpr size_t Step = 65536;
        for (size_t length = 0, room = size_t(about.st_size) + 1;; room = length + Step)
        {
            if (room > MaxBytes + Step)
            {
                bytes.clear();
                return FileError(EFBIG);
            }
            bytes.resize(room);
            while (length < room)
            {
                ssize_t got = read(file.Number(), bytes.data() + length, room - length);
                if (got < 0 && errno == EINTR) continue;
                if (got < 0)
                {
                    bytes.clear();
                    return FileError(errno);
                }
                if (got == 0)
                {
                    bytes.resize(length);
                    return {};
                }
                length += size_t(got);
            }
        }
    }

    FileError Write(const std::string& path, std::string_view bytes) override
    {
        unlink(path.c_str()); // in a shared folder somebody may have put a link there, to any file of the player's
        Handle file(path, O_WRONLY | O_CREAT | O_EXCL | O_NOFOLLOW);
        if (!file) return FileError(errno);
        while (!bytes.empty())
        {
            ssize_t written = write(file.Number(), bytes.data(), bytes.size());
            if (written < 0 && errno == EINTR) continue;
            if (written < 0) return FileError(errno);
            bytes.remove_prefix(size_t(written));
        }
        return file.Close();
    }

    FileError Sync(const std::string& path) override { return Flush(path, O_WRONLY); }
    FileError SyncFolder(const std::string& folder) override
    {
        FileError error = Flush(folder, O_RDONLY | O_DIRECTORY);
        return error == FileError(EINVAL) ? FileError() : error; // some drives can't flush a folder, and lose nothing by it
    }

    FileError Rename(const std::string& from, const std::string& to) override
    {
        return rename(from.c_str(), to.c_str()) < 0 ? FileError(errno) : FileError();
    }

    FileError Remove(const std::string& path) override { return unlink(path.c_str()) < 0 ? FileError(errno) : FileError(); }

    bool Exists(const std::string& path) override
    {
        struct stat about;
        return stat(path.c_str(), &about) == 0 && S_ISREG(about.st_mode);
    }

    FileError MakeFolder(const std::string& folder) override
    {
        struct stat about;
        if (stat(folder.c_str(), &about) == 0) return S_ISDIR(about.st_mode) ? FileError() : FileError(ENOTDIR);
        std::string above = Files::FolderOf(folder);
        if (above != folder)
            if (FileError error = MakeFolder(above)) return error;
        if (mkdir(folder.c_str(), 0755) < 0 && errno != EEXIST) return FileError(errno);
        return SyncFolder(above); // or a power cut takes the new folder with all that is in it
    }

    FileError List(const std::string& folder, std::vector<FileInfo>& files) override
    {
        files.clear();
        std::unique_ptr<DIR, decltype(&closedir)> open(opendir(folder.c_str()), &closedir);
        if (!open) return FileError(errno);
        int inside = dirfd(open.get());
        while (dirent* entry = (errno = 0, readdir(open.get())))
        {
            struct stat about = {};
            bool isThere = fstatat(inside, entry->d_name, &about, 0) == 0 ||
                           fstatat(inside, entry->d_name, &about, AT_SYMLINK_NOFOLLOW) == 0; // a link that leads nowhere
            if (!isThere && errno != ENOENT) break;
            if (!S_ISREG(about.st_mode)) continue;
            struct stat itself = {};
            bool isLink = fstatat(inside, entry->d_name, &itself, AT_SYMLINK_NOFOLLOW) < 0 || S_ISLNK(itself.st_mode);
            int64_t ticks = int64_t(about.st_mtim.tv_sec) * TimeSpan::PerSecond + about.st_mtim.tv_nsec / 100;
            files.push_back({entry->d_name, about.st_size, UnixEpoch + TimeSpan{ticks}, isLink});
        }
        FileError error(errno);
        if (error) files.clear(); // half a list looks like a folder with less in it
        std::ranges::sort(files, {}, &FileInfo::Name);
        return error;
    }

private:
    static FileError Flush(const std::string& path, int flags)
    {
        Handle file(path, flags);
        if (!file || fsync(file.Number()) < 0) return FileError(errno);
        return file.Close();
    }
};

}

Disk& Disk::Real()
{
    static auto& disk = *new RealDisk;
    return disk;
}

}
