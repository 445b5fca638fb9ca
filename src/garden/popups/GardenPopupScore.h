#pragma once

#include "garden/board/pool/Poolable.h"

#include <vector>

namespace Engine
{
class Image;
class Label;
class LayoutElement;
}

namespace ThornwakeIsland::Gardens
{

class GameGarden;

// What was harvested, and how many moves were left over. Where it gets crowded each number stands below its picture.
class GardenPopupScore : public Poolable
{
public:
    struct Entry
    {
        Engine::Image* icon = nullptr;
        Engine::Label* text = nullptr;
    };
    std::vector<Entry> entries; // side by side; as many as a level can have
    Engine::LayoutElement* room = nullptr;

    void Init(const GameGarden& garden);
};

}
