#pragma once

#include "engine/device/Clocks.h"
#include "engine/device/MemoryDisk.h"

#include <atomic>
#include <map>
#include <string>

namespace Engine
{

// A device of a test's own, in place of the real one as long as it lives: a disk in memory, no preferences, a clock that
// moves with the frames, answers instead of servers, and a worker for which every frame waits. With a folder, its files
// are real ones below that.
class PretendDevice
{
public:
    explicit PretendDevice(const std::string& folder = "");
    PretendDevice(const PretendDevice&) = delete;
    ~PretendDevice();

    MemoryDisk Disk;

    void Pass(double seconds);
    void SetUtc(DateTime utc) { ticks = utc.Ticks; }
    void SetNetwork(Network network);

    // For all addresses that begin so; the longest one counts. Other addresses don't answer.
    void Answer(const std::string& url, const std::string& body, int status = 200);

    // What a new start of the program finds: files as they are, preferences as they were saved.
    void Restart();

private:
    std::atomic<int64_t> ticks;
    std::map<std::string, std::pair<int, std::string>> answers;
};

}
