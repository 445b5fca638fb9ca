#pragma once

#include <string>

namespace ThornwakeIsland
{

// Lets the game start from the data.xml, map.xml and camp.xml that lie at an address, until the program ends. When one is
// missing, or the build wouldn't take them, it goes on with its own content, and the log says what is wrong. Only for
// programs that are started with --content ADDRESS.
void TakeContentFrom(const std::string& address);

}
