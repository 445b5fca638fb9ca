#pragma once

#include <string_view>

// For developers and scripts: fills and empties the store houses, past all rules.
namespace ThornwakeIsland::ResourceTester
{

void Fill(std::string_view resourceId); // as far as it holds, but not above 100000
void FillAll();
void EmptyAll();

}
