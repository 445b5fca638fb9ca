#pragma once

#include "content/records/RecordClasses.h"

namespace ThornwakeIsland::Data
{

// Names of an object's pictures.
class IconInfo : public Engine::Record
{
public:
    static constexpr Engine::RecordClass Class = ClassOf("IconInfo");

    Text IconId;
    Text GroupIconId; // the small one, for rows of numbers
};

}
