#include "content/records/places/Location.h"
#include "content/store/Collection.h"
#include "save/format/FormatError.h"
#include "story/logbook/LogbookFile.h"

#include <cstring>

using namespace ThornwakeIsland;

extern "C" size_t LLVMFuzzerMutate(uint8_t* data, size_t size, size_t maxSize);

// Other inputs are made from a logbook with some entries.
extern "C" size_t LLVMFuzzerCustomMutator(uint8_t* data, size_t size, size_t maxSize, unsigned int seed)
{
    static const std::string logbook = []
    {
        LogbookHistory history(3);
        history[0].isSeparator = true;
        history[1].text = "Rain.";
        history[1].personId = "person_adam";
        return LogbookFile::Write(history);
    }();
    if (seed % 64 == 0 && logbook.size() <= maxSize) std::memcpy(data, logbook.data(), size = logbook.size());
    return LLVMFuzzerMutate(data, size, maxSize);
}

// Whatever stands in a logbook's file is read or refused; what was read can be written, and is the same afterwards.
extern "C" int LLVMFuzzerTestOneInput(const char* data, size_t size)
{
    LogbookHistory history;
    try
    {
        history = LogbookFile::Read({data, size});
    }
    catch (const Format::FormatError&)
    {
        return 0;
    }
    std::string written = LogbookFile::Write(history);
    if (LogbookFile::Write(LogbookFile::Read(written)) != written) __builtin_trap();
    return 0;
}
