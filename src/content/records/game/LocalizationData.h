#pragma once

#include "content/records/RecordClasses.h"

namespace ThornwakeIsland::Data
{

// The texts of one language.
class LocalizationData : public Engine::Record
{
public:
    static constexpr Engine::RecordClass Class = ClassOf("LocalizationData");

    Text LanguageCode;
    Text DataVersion; // the same in all languages that belong together
    int Revision = 0;
    Table<int, Text> Entries = Table<int, Text>::Empty();
};

}
