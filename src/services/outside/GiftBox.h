#pragma once

#include "services/outside/PlayerBackend.h"

#include <string>
#include <vector>

namespace ThornwakeIsland
{

// What the player was given on this device and hasn't unpacked yet: a small file. For the worker.
class GiftBox
{
public:
    explicit GiftBox(std::string file) : file(std::move(file)) {}

    Result<std::vector<ItemInstance>> Read() const; // a damaged file is set aside

    // It is there for good when this is answered, once, however often it is put in.
    Result<Done> Put(const ItemInstance& item) const;
    Result<Done> Take(const std::string& instance) const; // fails when it isn't there

private:
    Result<Done> Write(const std::vector<ItemInstance>& items) const;

    std::string file;
};

}
