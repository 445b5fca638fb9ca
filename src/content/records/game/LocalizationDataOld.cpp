/*
 * Turns a JSON document of one language into texts that can be looked up by number.
 */
#include "content/records/game/LocalizationDataOld.h"

#include "content/reading/Json.h"

#include <algorithm>

namespace ThornwakeIsland::Data
{

LocalizationDataOld LocalizationDataOld::Read(std::string_view document)
{
    LocalizationDataOld table;
    Json::Read(document).Into(table);
    // Stops at the shorter list; a key that occurs twice keeps its later value.
    for (size_t i = 0; i < std::min(table.keys.size(), table.values.size()); ++i) table.texts[table.keys[i]] = table.values[i];
    return table;
}

}
