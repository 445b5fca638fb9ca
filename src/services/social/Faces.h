#pragma once

#include <string>
#include <string_view>

// Friends without a picture are shown as one of the castaways.
namespace ThornwakeIsland::Faces
{

// The id of the castaway whom somebody chose; of anything else, the one who goes with that id of a friend.
std::string Of(std::string_view id, std::string_view chosen = "");

}
