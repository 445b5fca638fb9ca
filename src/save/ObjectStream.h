#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <utility>
#include <variant>
#include <vector>

// The object-stream format [MS-NRBF], as far as a list of flat records needs it: the logbook is kept so, and
// achievements are read from a file of that kind. The file's root has one member, "data": the list.
namespace ThornwakeIsland::ObjectStream
{

using Value = std::variant<std::monostate, bool, int32_t, float, std::string>; // monostate: a text that is missing

// One entry: its members by name, in the order of the file.
struct Entry : std::vector<std::pair<std::string, Value>>
{
    using vector::vector;

    // What a member holds; null when there is none, or it is no T.
    template<class T> const T* Find(std::string_view name) const
    {
        for (const auto& [member, value] : *this)
            if (member == name) return std::get_if<T>(&value);
        return nullptr;
    }
};

// Both classes by their names alone: "LogbookSaveData" and "LogbookData".
std::string Write(std::string_view rootClass, std::string_view entryClass, const std::vector<Entry>& entries);

// Reads such files from any program: of a class's name only the end has to fit. Throws a FormatError for anything else. Counts and lengths
// in the file are checked before memory is taken for them.
std::vector<Entry> Read(std::string_view bytes, std::string_view rootClass, std::string_view entryClass);

}
