#pragma once

#include "content/records/RecordClasses.h"

namespace ThornwakeIsland::Data
{

// A length of time in four parts, which add up.
class Duration : public Engine::Record
{
public:
    static constexpr Engine::RecordClass Class = ClassOf("Duration");

    int Days = 0;
    int Hours = 0;
    int Minutes = 0;
    int Seconds = 0;
};

}
