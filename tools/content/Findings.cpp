#include "tools/content/Findings.h"

#include <iostream>

namespace ThornwakeIsland::Tools
{

int Findings::Print() const
{
    for (const std::string& line : Errors) std::cerr << line << '\n';
    return Errors.empty() ? 0 : 1;
}

}
