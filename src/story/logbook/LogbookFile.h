#pragma once

#include "story/logbook/LogbookData.h"

#include <string>
#include <string_view>

// The newest entries of the logbook outlive the program in a file of their own, "Logbook.save". When it is damaged the diary is
// lost, and nothing else.
namespace ThornwakeIsland::LogbookFile
{

inline constexpr size_t MaxEntries = 30;

LogbookHistory Load(); // empty when there is no file. A damaged one is deleted; one that can't be read just now is set aside
void Save(const LogbookHistory& history); // on the worker
void Delete();

// The same for the bytes alone. Read throws FormatError.
std::string Write(const LogbookHistory& history);
LogbookHistory Read(std::string_view bytes);

}
