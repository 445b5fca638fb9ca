#pragma once

#include "content/records/RecordClasses.h"

namespace ThornwakeIsland::Data
{

// Values that features keep in the game under names of their own.
class Settings : public Engine::Record
{
public:
    static constexpr Engine::RecordClass Class = ClassOf("Settings");

    Table<Text, Text> Strings = Table<Text, Text>::Empty();
    Table<Text, int> Ints = Table<Text, int>::Empty();
};

}
