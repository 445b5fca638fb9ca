#pragma once

#include <string>
#include <string_view>

namespace ThornwakeIsland::Tools
{

// Whole files, for the programs of the build. Both throw std::runtime_error with the file's name when it doesn't work.

// Without the mark, which nobody sees, that some editors put before a text.
std::string ReadFile(const std::string& path);

void WriteFile(const std::string& path, std::string_view bytes);

}
