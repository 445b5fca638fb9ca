#pragma once

#include <string>
#include <vector>

namespace ThornwakeIsland::Tools
{

// Rows of comma-separated cells, as spreadsheets write them. Throws std::invalid_argument for a quote that is never closed.
std::vector<std::vector<std::string>> ReadCsv(const std::string& text);

}
