#pragma once

#include "tools/content/Content.h"

#include <string>

namespace ThornwakeIsland::Tools
{

// Content as a server offers it: three documents, with the stories in the first.
struct Documents
{
    explicit Documents(const Content& content);

    std::string Data, Map, Camp;
};

// The two files that the game starts from.
struct Compiled
{
    explicit Compiled(const Documents& documents);

    std::string CookBookData, CookBookVersion;
};

}
