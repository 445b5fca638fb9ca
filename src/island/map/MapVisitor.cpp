#include "island/map/MapVisitor.h"

#include <algorithm>

namespace ThornwakeIsland
{

std::vector<MapVisitor> MapVisitor::visitors;

void MapVisitor::Join(Engine::Trackable* who, MapVisitor visitor)
{
    std::erase_if(visitors, [](const MapVisitor& other) { return !other.Who; });
    visitor.Who = who;
    visitors.push_back(std::move(visitor));
}

const MapVisitor* MapVisitor::WithNews()
{
    for (const MapVisitor& visitor : All())
        if (visitor.NewsAt()) return &visitor;
    return nullptr;
}

}
