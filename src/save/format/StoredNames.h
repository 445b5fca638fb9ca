#pragma once

#include "engine/core/values/Record.h"

#include <optional>
#include <string>
#include <string_view>

namespace ThornwakeIsland::Format
{

// The name under which a class stands in saves: "ThornwakeIsland.Data.Resource, GameData, Version=…".
std::string StoredName(const Engine::Record& record);

// The number of the class with such a name, whatever version it carries; none when there is no such class.
std::optional<uint16_t> ClassOfStoredName(std::string_view name);

}
