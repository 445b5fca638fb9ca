#include "game/tools/SaveGameManager.h"

#include "engine/core/Log.h"
#include "engine/device/Web.h"
#include "engine/input/Button.h"
#include "engine/letters/Label.h"
#include "game/tools/SaveGameItem.h"
#include "rules/installation/Installation.h"
#include "save/SaveLoad.h"
#include "ui/game/Game.h"

namespace ThornwakeIsland
{

using namespace Engine;

void SaveGameManager::OnCreate()
{
    panel->SetActive(false);
    updateXMLButton->Object->SetActive(!Url.empty());
}

void SaveGameManager::Toggle()
{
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
    const std::vector<std::string> saves = Data::Installation::SaveLoad().FindSaveGames();
    for (size_t i = 0; i < viewList.size(); ++i)
    {
        viewList[i]->Object->SetActive(i < saves.size());
        if (i < saves.size()) viewList[i]->SetPath(saves[i]);
    }
}

void SaveGameManager::UpdateXML()
{
    updateXMLButton->Interactable = false;
    updateXMLText->SetText("UPDATING...");
    Log::Info("starting download");
    auto onAnswer = [this](const WebAnswer& answer)
    {
        Log::Info("download complete");
        if (answer.IsGood()) updateXMLText->SetText("UPDATE XML");
    };
    Web::Get(Url, {this, onAnswer});
}

}
