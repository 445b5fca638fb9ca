#pragma once

#include "tools/content/Compiled.h"

#include <string>

namespace ThornwakeIsland::Tools
{

// Where content lies that somebody wants to play without building the game anew.
struct UrlSourceData
{
    std::string DataUrl, MapUrl, CampUrl;

    // Asks for the three documents, and waits for them. Throws std::runtime_error, which says all that is wrong, when one is missing
    // or the build wouldn't take them.
    Compiled Load(const TextTable& english) const;
};

}
