#pragma once

#include "content/records/RecordClasses.h"

namespace ThornwakeIsland::Data
{

// How far the tutorial is.
class Tutorial : public Engine::Record
{
public:
    static constexpr Engine::RecordClass Class = ClassOf("Tutorial");

    int Index = 0; // 1000 once it is over
    bool Enabled = true;
};

}
