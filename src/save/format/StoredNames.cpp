/*
 * Builds the full name of a record's class for a save, and finds the class number for such a name
 * again.
 */
#include "save/format/StoredNames.h"

#include "content/records/RecordClasses.h"

namespace ThornwakeIsland::Format
{

static constexpr std::string_view Space = "ThornwakeIsland.Data.";
static constexpr std::string_view Library = ", GameData";
static constexpr std::string_view Build = ", Version=1.0.7529.22436, Culture=neutral, PublicKeyToken=null";

std::string StoredName(const Engine::Record& record)
{
    return std::string(Space).append(Data::ClassName(record)).append(Library).append(Build);
}

std::optional<uint16_t> ClassOfStoredName(std::string_view name)
{
    size_t comma = name.find(", ");
    if (!name.starts_with(Space) || comma == name.npos) return {};
    // For "ThornwakeIsland.Data.Resource, GameData, Version=2" this is ", GameData", and the class
    // name is "Resource". Without a second comma it runs to the end.
    std::string_view library = name.substr(comma, name.find(", ", comma + 2) - comma);
    std::string_view className = name.substr(Space.size(), comma - Space.size());
    if (library != Library || className.empty()) return {};
    // Number 0 is passed over and never returned.
    for (uint16_t number = 1; number < Data::ClassLines.size(); ++number)
        if (Data::ClassLines[number].Name == className) return number;
    return {};
}

}
