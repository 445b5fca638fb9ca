#include "save/LanguagePack.h"

#include <stdexcept>

using namespace ThornwakeIsland;

// Whatever a server sends as a language table is a table with texts, or is refused.
extern "C" int LLVMFuzzerTestOneInput(const char* bytes, size_t size)
{
    try
    {
        if (LanguagePack::Read({bytes, size}).Entries.IsEmpty()) __builtin_trap();
    }
    catch (const std::exception&)
    {
    }
    return 0;
}
