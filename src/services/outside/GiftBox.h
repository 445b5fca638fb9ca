#pragma once

#include "services/outside/PlayerBackend.h"

#include <string>
#include <vector>

namespace ThornwakeIsland
{

// What the player was given on this device and hasn't unpacked yet: a small file. Call it on a worker's thread.
class GiftBox
{
public:
    explicit GiftBox(std::string file) : file(std::move(file)) {}

    Result<std::vector<ItemInstance>> Read() const; // a damaged file is set aside

    // Afterwards the item is on the disk, and only once, however often it is put in.
    Result<Done> Put(const ItemInstance& item) const;
    Result<Done> Take(const std::string& instance) const; // fails when there is no such item

private:
    Result<Done> Write(const std::vector<ItemInstance>& items) const;

    std::string file;
};

}
