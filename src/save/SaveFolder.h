#pragma once

#include "engine/device/Disk.h"
#include "save/SaveLoadConfig.h"

#include <string>
#include <string_view>
#include <vector>

namespace ThornwakeIsland
{

// The save files of an installation: sg_0.pb, sg_1.pb and so on, and a checkpoint. It knows files and their order, not what is
// in them. A file that might still hold a game is only ever deleted when enough newer ones stand beside it.
class SaveFolder
{
public:
    // All saves, the newest first and the checkpoint last. After a failure there are none in `paths`,
    // though the folder may be full of games.
    Engine::FileError Find(std::vector<std::string>& paths);

    // The path of a save, by its name. Empty for a name that would lead out of the folder.
    std::string GetSaveGamePath(const std::string& name) const;

    // Notes that the start couldn't load this save: it is damaged, or can't be read just now. It is set aside when the next game is saved:
    // its name gets ".damaged" behind it, and it is neither found nor deleted any more.
    void NoteDamaged(const std::string& path) { damaged.push_back(path); }
    void ForgetNotes() { damaged.clear(); }

    // The steps of a save, in this order. Two of them answer what went wrong; the others log it, and the save goes on.
    void SaveLastGoodKnown();
    Engine::FileError Write(const std::string& temporary, std::string_view bytes);
    void SetAsideDamaged();
    Engine::FileError Publish(const std::string& temporary, const std::string& name, std::string& path);
    void Rotate(const std::string& newest);

    // Every save, damaged ones and remains too, for good.
    void DeleteAll();

    // Makes this the only running game that saves here, until it ends. False when there is another one.
    bool Claim() const;

    SaveLoadConfig Config;

    // The highest number of a save; -1 before the first look.
    int Increment = -1;

private:
    std::string Numbered() const;

    std::vector<std::string> damaged;
};

}
