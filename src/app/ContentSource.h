#pragma once

#include <string>

namespace ThornwakeIsland
{

// Lets the game start from the data.xml, map.xml and camp.xml that lie at an address, until the program ends. When one is missing, or
// the build wouldn't take them, it goes on with its own content, and the log says what is wrong. Only who asks for it gets this.
void TakeContentFrom(const std::string& address);

}
