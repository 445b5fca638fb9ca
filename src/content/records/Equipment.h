#pragma once

#include "content/records/RecordClasses.h"

namespace ThornwakeIsland::Data
{

class Hat;
class Tool;

// What a person carries and wears, and may.
class Equipment : public Engine::Record
{
public:
    static constexpr Engine::RecordClass Class = ClassOf("Equipment");

    Data::Tool* Tool = nullptr;
    bool CanEquipTool = false;
    Data::Hat* Hat = nullptr;
    bool CanEquipHat = false; // putting a hat on uses the permission up
};

}
