#include "game/tools/SaveGameItem.h"

#include "engine/draw/Image.h"
#include "engine/input/TextField.h"
#include "save/SaveLoadUtil.h"

namespace ThornwakeIsland
{

void SaveGameItem::SetPath(std::string file)
{
    path = std::move(file);
    saveGameName = SaveLoadUtil::GetNameFromPath(path).value_or(path);
    isAutosave = saveGameName.starts_with("sg_");
    Refresh();
}

void SaveGameItem::Refresh()
{
    background->Color = isAutosave ? autosaveColor : customColor;
    inputField->SetText(saveGameName, false);
}

}
