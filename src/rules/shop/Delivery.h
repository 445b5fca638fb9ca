#pragma once

namespace ThornwakeIsland
{
namespace Data
{
class Item;
class Resource;
}

// A gift of a resource as it comes: what finds no room in the store comes as the gems that it is worth.
struct Delivery
{
    Delivery(const Data::Resource* resource, int amount);

    static int Room(const Data::Item* item); // for so many whole units more

    int Amount = 0, Gems = 0;
};

}
