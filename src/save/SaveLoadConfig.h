#pragma once

#include <string>

namespace ThornwakeIsland
{

// Where the saves of this installation lie, and how many are kept. The loader fills it before the first file is touched.
class SaveLoadConfig
{
public:
    static constexpr const char* LAST_GOOD_KNOWN_FOLDER_NAME = "last";
    static constexpr const char* LAST_GOOD_KNOWN_FILE_NAME = "checkpoint.pb";
    static constexpr const char* COOKBOOK_FOLDER_NAME = "cookbook";
    static constexpr const char* COOKBOOK_FILE_NAME = "cookbook.pb";
    static constexpr const char* COOKBOOK_VERSION_NAME = "version.pb";

    int KeepMax = 7;
    bool UseAutoSave = true;   // whether the game saves by itself; SaveLoad doesn't look at this
    bool UseAutoDelete = true; // whether older saves than KeepMax are deleted
    std::string Folder;        // of the numbered saves
    std::string Prefix;        // of this installation; nothing is found or saved without it

    // The folder below which saves are written, and another one where they are looked for, too. They may be the same.
    std::string DefaultPath() const;
    std::string PersistantPath() const;

    // The copy of the last save that a start could load.
    std::string LastGoodSavePath() const;

    // The save that this start loaded. Empty once it has become the checkpoint.
    std::string LastGoodLoadPath;
};

}
