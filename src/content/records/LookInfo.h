#pragma once

#include "content/records/RecordClasses.h"

namespace ThornwakeIsland::Data
{

// Names of the pictures that a person's figure is put together from.
class LookInfo : public Engine::Record
{
public:
    static constexpr Engine::RecordClass Class = ClassOf("LookInfo");

    Text BodyIconId;
    Text HeadIconId;
    Text HairIconId;
    Text ArmNotEquipedIconId;
    Text ArmEquipedIconId;
};

}
