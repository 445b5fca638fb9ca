#pragma once

#include <string>

namespace ThornwakeIsland
{
class LuggagePack;
}

// For developers: what a pack is made of, a line for each of its fields.
namespace ThornwakeIsland::ValuePackInfoExtractor
{

std::string GetInfo(const LuggagePack& pack);

}
