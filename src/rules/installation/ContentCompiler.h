#pragma once

#include <string_view>

namespace ThornwakeIsland::Data
{
class CookBook;
}

// Makes content out of the three documents that people write. Its objects come into the game that is played, so that what
// stands above can be looked up there: only Installation::CreateCookBook, which lends a game for that, calls this.
namespace ThornwakeIsland::Data::ContentCompiler
{

void Compile(CookBook& cookBook, std::string_view data, std::string_view map, std::string_view camp);

}
