#pragma once

#include "engine/device/Disk.h"
#include "services/outside/PlayerBackend.h"

#include <string>

namespace ThornwakeIsland
{

// A player's cloud data as files, one a key. The folder may lie on a drive that is slow, full or gone, and others may write into it, so
// call it by Worker::RunErrand, and expect failures.
class CloudFolder
{
public:
    static constexpr const char* Index = "info"; // the key whose text tells what is in the others

    // The files lie in a folder below this place. A shared place has to exist already: if it were made here, a drive that is
    // missing would look like a player without a game.
    CloudFolder(const std::string& place, bool isShared) : place(place), folder(place + "/thornwake-cloud"), isShared(isShared) {}

    // A file that is too large to be ours reads as an empty text.
    Result<KeyTexts> Read(const std::vector<std::string>& keys) const;

    // Everything is written beside the old files first, and the index takes its place last.
    Result<Done> Write(const DataUpdate& update) const;

    // The save counter in the text of an index, -1 when there is none.
    static int CounterOf(const std::string& index);

private:
    Engine::FileError Reach() const;
    bool IsInTheWay(const DataUpdate& update) const; // something that somebody else has brought
    Engine::FileError Put(const DataUpdate& update) const;
    std::string FileOf(const std::string& key) const { return folder + "/" + key; }

    std::string place, folder;
    bool isShared;
};

}
