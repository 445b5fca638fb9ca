#pragma once

#include "content/records/game/LocalizationData.h"

#include <string>
#include <string_view>

// The texts of one language as they are shipped, kept and downloaded: a table that is stored like a save, and packed into one LZF block.
namespace ThornwakeIsland::LanguagePack
{

// Throws std::runtime_error with the reason for bytes that are no such table.
Data::LocalizationData Read(std::string_view bytes);

std::string Write(const Data::LocalizationData& table);

}
