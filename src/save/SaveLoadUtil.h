#pragma once

#include <initializer_list>
#include <limits>
#include <optional>
#include <string>

namespace ThornwakeIsland
{

// Paths and names of save files.
class SaveLoadUtil
{
public:
    // The parts in order, with slashes between them. An absolute part replaces all before it.
    static std::string GetPath(std::initializer_list<std::string> paths);

    // The number of a save: 12 for "…/sg_12.pb", in any case of letters. 0 for other names, and for a number beyond MaxIndex.
    static int GetIndexFromPath(const std::string& path);
    static constexpr int MaxIndex = std::numeric_limits<int>::max() - 1; // a higher number would leave none for the next save

    // The name without folder and ".pb", or none when it isn't a save in a folder.
    static std::optional<std::string> GetNameFromPath(const std::string& path);

    // The path itself, or the game's own folder when it is empty.
    static std::string GetInternalPath(const std::string& path);

    // Whether it is the name of a file and nothing else, so that it can't lead into another folder.
    static bool IsPlainName(const std::string& name);
};

}
