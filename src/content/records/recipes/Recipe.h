#pragma once

#include "content/records/Base.h"

namespace ThornwakeIsland::Data
{

// Content that stays XML until it is used.
class Recipe : public Base
{
public:
    static constexpr Engine::RecordClass Class = ClassOf("Recipe");

    Text Content; // the whole element
    bool ForceUpgrade = false;
};

}
