/*
 * Settles the folders for saves: the internal folder is the default, the data folder stands in
 * when its path is empty, and the checkpoint lies below the default.
 */
#include "save/SaveLoadConfig.h"

#include "engine/device/Files.h"
#include "save/SaveLoadUtil.h"

namespace ThornwakeIsland
{

std::string SaveLoadConfig::DefaultPath() const
{
    std::string internal = SaveLoadUtil::GetInternalPath("");
    return internal.empty() ? PersistantPath() : internal;
}

std::string SaveLoadConfig::PersistantPath() const
{
    return Engine::Files::Data();
}

std::string SaveLoadConfig::LastGoodSavePath() const
{
    return SaveLoadUtil::GetPath({DefaultPath(), Prefix, LAST_GOOD_KNOWN_FOLDER_NAME, LAST_GOOD_KNOWN_FILE_NAME});
}

}
