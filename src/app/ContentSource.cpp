#include "app/ContentSource.h"

#include "engine/core/Log.h"
#include "engine/draw/pictures/Assets.h"
#include "game/tools/SaveGameManager.h"
#include "save/LanguagePack.h"
#include "tools/content/UrlSourceData.h"

namespace ThornwakeIsland
{

using Engine::Assets;

void TakeContentFrom(const std::string& address)
{
    try
    {
        Tools::TextTable english;
        for (const auto& [id, text] : LanguagePack::Read(Assets::Text("localization/lang_en")).Entries)
            english.Texts[id].Text = text.Value();
        SaveGameManager::Url = address + "/data.xml";
        Tools::Compiled content = Tools::UrlSourceData{SaveGameManager::Url, address + "/map.xml", address + "/camp.xml"}.Load(english);
        Assets::Lend("content/CookBookData", content.CookBookData);
        Assets::Lend("content/CookBookVersion", content.CookBookVersion);
    }
    catch (const std::exception& error)
    {
        Engine::Log::Warn("The game goes on with its own content.\n" + std::string(error.what()));
    }
}

}
