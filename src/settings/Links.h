#pragma once

#include <string>

namespace ThornwakeIsland::Links
{

// Opens a page or a mail with the device's programs, and says where it leads: whether there is one for it can't be known.
void Open(const std::string& address);

}
