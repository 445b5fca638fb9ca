/*
 * Builds and takes apart the paths of saves as text; a path that doesn't fit gives 0 or no name
 * rather than an error. The functions share no state and can be called in any order.
 */
#include "save/SaveLoadUtil.h"

#include "engine/device/Files.h"

#include <charconv>
#include <filesystem>

namespace ThornwakeIsland
{

std::string SaveLoadUtil::GetPath(std::initializer_list<std::string> paths)
{
    std::filesystem::path whole;
    for (const std::string& part : paths) whole /= part;
    return whole.string();
}

int SaveLoadUtil::GetIndexFromPath(const std::string& path)
{
    std::string name;
    for (char letter : path) name += letter >= 'A' && letter <= 'Z' ? char(letter + 32) : letter;
    constexpr std::string_view Front = "sg_";
    constexpr std::string_view End = ".pb";
    if (!name.ends_with(End)) return 0;
    name.resize(name.size() - End.size());
    // For "/sg_12.pb" the name is "/sg_12" by now, with the underscore at 3, so digits is 4. In a
    // name of digits alone npos wraps round to 0.
    size_t digits = name.find_last_not_of("0123456789") + 1;
    if (digits <= Front.size() || name.compare(digits - Front.size(), Front.size(), Front) != 0) return 0;
    int index = 0;
    const char* last = name.data() + name.size();
    // Both halves count: the number has to reach the end, and an overflow or a lack of digits
    // gives an error code.
    bool isNumber = std::from_chars(name.data() + digits, last, index) == std::from_chars_result{last, std::errc()};
    return isNumber && index <= MaxIndex ? index : 0;
}

std::optional<std::string> SaveLoadUtil::GetNameFromPath(const std::string& path)
{
    constexpr size_t End = 3; // ".pb"
    size_t slash = path.find_last_of('/');
    if (slash == 0 || slash == path.npos || path.size() <= slash + 1 + End || !path.ends_with("pb")) return {};
    return path.substr(slash + 1, path.size() - slash - 1 - End);
}

std::string SaveLoadUtil::GetInternalPath(const std::string& path)
{
    return path.empty() ? Engine::Files::Internal() : path;
}

bool SaveLoadUtil::IsPlainName(const std::string& name)
{
    // The length of 3 is given so that the zero character is searched for too.
    return !name.empty() && name != "." && name != ".." && name.find_first_of(std::string_view("/\\\0", 3)) == name.npos;
}

}
