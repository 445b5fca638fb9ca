#include "tools/content/Findings.h"

#include "engine/device/Files.h"

#include <iostream>
#include <stdexcept>

namespace ThornwakeIsland::Tools
{

int Findings::Print() const
{
    for (const std::string& line : Errors) std::cerr << line << '\n';
    return Errors.empty() ? 0 : 1;
}

std::string ReadFile(const std::string& path)
{
    std::string bytes;
    if (Engine::FileError error = Engine::Files::Read(path, bytes)) throw std::runtime_error(path + ": " + error.Words());
    return bytes;
}

}
