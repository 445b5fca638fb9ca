#pragma once

#include <string>

namespace ThornwakeIsland::Data
{
class Item;
}

namespace ThornwakeIsland
{

// One line of what a price asks for and what the player has of it, in whole units.
struct MissingItem
{
    // Takes what is there off what is needed. Afterwards both hold what is left over.
    void Apply();

    std::string ToString() const;

    Data::Item* Item = nullptr;
    int Available = 0;
    int Required = 0;
    int Satisfied = 0;      // what Apply could take
    bool Converted = false; // the shop has a price for it
};

}
