#pragma once

#include "garden/board/pool/Poolable.h"

namespace Engine
{
class Label;
}

namespace ThornwakeIsland::Gardens
{

// A few lines on a note.
class GardenPopupText : public Poolable
{
public:
    Engine::Label* textfield = nullptr;
};

}
