#pragma once

#include <string>

namespace ThornwakeIsland
{

// Puts our own stand-ins where the game looks for services outside. `cloud` is a folder that several devices of a player share,
// `friends` one that several players do, and `events` a file that lists what would be told to others; empty: none.
void OpenServices(const std::string& cloud, const std::string& friends, const std::string& events);

}
