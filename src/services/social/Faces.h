#pragma once

#include <string>
#include <string_view>

// Friends without a picture are shown as one of the castaways.
namespace ThornwakeIsland::Faces
{

// The id of the castaway whom a friend chose. If that is no castaway, always the same one for the same friend's id.
std::string Of(std::string_view id, std::string_view chosen = "");

}
