#pragma once

#include "rules/helpers/ItemExtension.h"

#include <string_view>

namespace ThornwakeIsland
{
namespace Data
{
class Resource;
}

// A gift of a resource as it comes: what finds no room in the store comes as the gems that it is worth.
struct Delivery
{
    Delivery(Data::Resource* resource, int amount);

    // Puts both into the player's hands, booked under who gave it.
    void Give(Logic::ResourceChangeType type, std::string_view giver) const;

    Data::Resource* Resource;
    int Amount = 0, Rest = 0, Gems = 0;
};

}
