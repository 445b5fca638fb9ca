#pragma once

#include <string>

namespace Engine
{

// Keeps a file to itself as long as it lives, so that two programs don't change a folder at once. On a network drive that holds
// for other devices too, if the drive can do it.
class FileLock
{
public:
    // Makes the file when there is none, and waits for it, at most so long.
    FileLock(const std::string& path, double seconds);
    FileLock(const FileLock&) = delete;
    ~FileLock();

    bool IsHeld() const { return isHeld; } // false: another program has it

private:
    int file = -1;
    bool isHeld = true;
};

}
