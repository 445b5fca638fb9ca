#pragma once

#include "content/records/RecordClasses.h"

namespace ThornwakeIsland::Data
{

// Which content this is.
class CookBookVersion : public Engine::Record
{
public:
    static constexpr Engine::RecordClass Class = ClassOf("CookBookVersion");

    // A higher version, or the same with a higher revision. The tag is only a label.
    bool IsNewerThan(const CookBookVersion& other) const
    {
        return Version > other.Version || (Version == other.Version && Revision > other.Revision);
    }

    int Version = 0;
    int Revision = 0;
    Text Tag;
};

}
