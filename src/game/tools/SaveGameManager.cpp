#include "game/tools/SaveGameManager.h"

#include "engine/letters/Label.h"
#include "rules/installation/Installation.h"
#include "save/SaveLoad.h"
#include "save/SaveLoadUtil.h"
#include "ui/game/Game.h"

namespace ThornwakeIsland
{

void SaveGameManager::OnCreate()
{
    list->Object->Parent()->SetActive(false);
}

void SaveGameManager::Toggle()
{
    Engine::Node* panel = list->Object->Parent();
    panel->SetActive(!panel->IsActive());
    Refresh();
}

void SaveGameManager::Save()
{
    Game::Instance()->Save();
    Refresh();
}

void SaveGameManager::Refresh()
{
    std::string names;
    for (const std::string& path : Data::Installation::SaveLoad().FindSaveGames())
        names += SaveLoadUtil::GetNameFromPath(path).value_or(path) + "\n";
    list->SetText(names);
}

}
