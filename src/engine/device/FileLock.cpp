#include "engine/device/FileLock.h"

#include "engine/device/Files.h"

#include <cerrno>
#include <chrono>
#include <fcntl.h>
#include <sys/file.h>
#include <thread>
#include <unistd.h>

namespace Engine
{

FileLock::FileLock(const std::string& path, double seconds)
{
    using namespace std::chrono;
    if (&Files::Steps() != &Disk::Real()) return; // nobody else sees the disk of a test
    file = open(path.c_str(), O_RDWR | O_CREAT | O_NOFOLLOW | O_CLOEXEC, 0644);
    if (file < 0) return; // whatever is wrong with the folder, the next step meets it too; a link there locks nothing
    auto end = steady_clock::now() + duration<double>(seconds);
    while (flock(file, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK)
    {
        isHeld = steady_clock::now() < end;
        if (!isHeld) return;
        std::this_thread::sleep_for(50ms);
    }
}

FileLock::~FileLock()
{
    if (file >= 0) close(file);
}

}
