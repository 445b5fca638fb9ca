#include "engine/letters/Paragraph.h"

using namespace Engine;

// Texts with marks come from other players and from remote settings too: each letter stands in one line, whatever they say.
extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size)
{
    if (size < 2) return 0;
    static Paragraph paragraph;
    paragraph.Set({reinterpret_cast<const char*>(data + 2), size - 2}, nullptr, float(data[1] % 40));
    paragraph.Break(data[0]);
    size_t next = 0;
    for (const Paragraph::Line& line : paragraph.Lines())
    {
        if (line.First != next || line.End < line.First) __builtin_trap();
        next = line.End;
    }
    if (next != paragraph.Items().size()) __builtin_trap();
    return 0;
}
