#pragma once

#include <string>

namespace ThornwakeIsland
{

// Puts our own stand-ins where the game looks for services outside. `cloud` is a folder that several devices share, `events` a
// file that lists what would be told to others; empty: none.
void OpenServices(const std::string& cloud, const std::string& events);

}
