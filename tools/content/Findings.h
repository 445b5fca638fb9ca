#pragma once

#include <string>
#include <vector>

namespace ThornwakeIsland::Tools
{

// What the programs of the build find wrong in the files that people write, as "file:line: what". An error fails the
// build.
class Findings
{
public:
    void Error(const std::string& place, const std::string& what) { Errors.push_back(place + ": " + what); }

    // Everything to the console. Answers the exit code of the program.
    int Print() const;

    std::vector<std::string> Errors;
};

inline std::string PlaceIn(const std::string& file, int line)
{
    return file + ":" + std::to_string(line);
}

}
