#pragma once

#include "garden/board/pool/Poolable.h"

#include <vector>

namespace Engine
{
class Image;
class Label;
}

namespace ThornwakeIsland::Gardens
{

class GameGarden;

// What was harvested, and how many moves were left over.
class GardenPopupScore : public Poolable
{
public:
    struct Entry
    {
        Engine::Image* icon = nullptr;
        Engine::Label* text = nullptr;
    };
    std::vector<Entry> entries; // side by side; as many as a level can have

    void Init(const GameGarden& garden);
};

}
